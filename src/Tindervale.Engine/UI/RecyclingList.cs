using Tindervale.Engine.Core;
using Tindervale.Engine.Objects;

namespace Tindervale.Engine.UI;

/// <summary>Supplies the cells of a <see cref="RecyclingList"/>.</summary>
public interface IListSource
{
    int Count { get; }

    /// <summary>The cell's length in the direction of the list.</summary>
    float SizeOf(int index);

    /// <summary>A cell out of <see cref="RecyclingList.Take"/>, filled for that place.</summary>
    Component ViewFor(RecyclingList list, int index);
}

/// <summary>
/// A long list that has objects only for what is in sight, and uses them again for what comes next. It stands beside a
/// <see cref="ScrollView"/>, whose content it fills in the one direction in which that scrolls.
/// </summary>
public sealed partial class RecyclingList : Component
{
    private readonly Dictionary<Component, Template> _templates = [];
    private readonly Dictionary<Template, Stack<Component>> _spares = [];
    private readonly List<Cell> _cells = [];

    // Where each cell starts, and at the end the start of one more.
    private readonly List<float> _starts = [0f];

    private ScrollView? _view;
    private bool _isLooping;
    private bool _isFilling;

    /// <summary>Raised after the list has moved.</summary>
    public event Action? Scrolled;

    /// <summary>Raised for a cell that leaves its place and will be used for another.</summary>
    public event Action<Component>? WillRecycle;

    /// <summary>Supplies the cells. Like all settings, it takes effect with the next <see cref="Reload"/>.</summary>
    public IListSource? Source { get; set; }

    public float Spacing { get; set; }

    /// <summary>Whether the list repeats after its last cell. <see cref="Position"/> is then unbounded in both directions.</summary>
    public bool Loop { get; set; }

    public ScrollView View => _view ??= Object.Get<ScrollView>()
        ?? throw new ComponentNotFoundException($"The list '{Name}' needs a ScrollView beside it.");

    /// <summary>Units between the start of the list and that of the viewport. Writing it ends a jump.</summary>
    public float Position
    {
        get => IsVertical ? Content.AnchoredPosition.Y : -Content.AnchoredPosition.X;
        set
        {
            EndJump(callDone: false);
            View.StopMovement();
            MoveTo(value);
        }
    }

    /// <summary>The largest position: what does not fit into the viewport.</summary>
    public float ScrollSize => MathF.Max(Length - ViewportSize, 0f);

    /// <summary>0 at the start, 1 at the end.</summary>
    public float NormalisedPosition => ScrollSize > 0f ? Numbers.Clamp01(Position / ScrollSize) : 0f;

    public float ViewportSize => IsVertical ? View.Window.Size.Y : View.Window.Size.X;

    private RectTransform Content => View.Content ?? throw new InvalidOperationException($"The scroll view of '{Name}' has no content.");

    private bool IsVertical => View.Vertical;

    private int Count => _starts.Count - 1;

    private float Length => MathF.Max(_starts[^1] - (_isLooping ? 0f : Spacing), 0f);

    /// <summary>Units between the start of the list and that of a place.</summary>
    public float StartOf(int index) => _starts[index];

    /// <summary>The cell that shows a place, or null while it is out of sight.</summary>
    public Component? CellAt(int index)
    {
        foreach (var cell in _cells)
        {
            if (PlaceOf(cell.Index) == index) return cell.View;
        }

        return null;
    }

    /// <summary>Rebuilds all cells from the source and scrolls to a position: 0 is the start, 1 the end.</summary>
    public void Reload(float normalised = 0f)
    {
        EndJump(callDone: true);
        View.StopMovement();

        // Last place first: a list that stays where it is then gives each cell its old place, and cells can show what changed.
        _cells.Sort(static (a, b) => a.Index.CompareTo(b.Index));
        for (var i = _cells.Count - 1; i >= 0; i--) Recycle(i);

        _starts.Clear();
        _starts.Add(0f);
        for (var i = 0; i < (Source?.Count ?? 0); i++) _starts.Add(_starts[i] + Source!.SizeOf(i) + Spacing);
        _isLooping = Loop && Count > 0;
        View.IsEndless = _isLooping;
        Layout.Settle();
        StretchContent();
        MoveTo(Numbers.Clamp01(normalised) * ScrollSize);
        Fill();
    }

    /// <summary>A cell of the template for the place that is being asked for: one that was used before, or a new one.</summary>
    public T Take<T>(Template<T> template) where T : Component
    {
        if (_spares.TryGetValue(template, out var spares))
        {
            while (spares.TryPop(out var spare))
            {
                if (!spare.IsAlive()) continue;
                spare.Object.SetActive(true);
                return (T)spare;
            }
        }

        var cell = Templates.Create(template, Content);
        _templates[cell] = template;
        return cell;
    }

    protected override void OnEnable() => View.Moved += OnViewMoved;

    protected override void OnDisable()
    {
        View.Moved -= OnViewMoved;
        EndJump(callDone: false);
    }

    private void OnViewMoved()
    {
        if (View.IsMoving) EndJump(callDone: true);
        Fill();
        Scrolled?.Invoke();
    }

    private void MoveTo(float position)
    {
        if (!_isLooping) position = Math.Clamp(position, 0f, ScrollSize);
        if (position == Position) return;
        Content.AnchoredPosition = IsVertical
            ? Content.AnchoredPosition with { Y = position }
            : Content.AnchoredPosition with { X = -position };
        Fill();
        Scrolled?.Invoke();
    }

    private void StretchContent()
    {
        var content = Content;
        if (IsVertical)
        {
            content.AnchorMin = content.AnchorMin with { Y = 1f };
            content.AnchorMax = content.AnchorMax with { Y = 1f };
            content.Pivot = content.Pivot with { Y = 1f };
        }
        else
        {
            content.AnchorMin = content.AnchorMin with { X = 0f };
            content.AnchorMax = content.AnchorMax with { X = 0f };
            content.Pivot = content.Pivot with { X = 0f };
        }

        content.SetSize(IsVertical ? Axis.Vertical : Axis.Horizontal, Length);
    }

    /// <summary>Gives every place in sight a cell and takes back the others.</summary>
    private void Fill()
    {
        if (_isFilling || Source is null) return;
        _isFilling = true;
        try
        {
            var (first, last) = FindPlacesInSight();
            for (var i = _cells.Count - 1; i >= 0; i--)
            {
                if (_cells[i].Index < first || _cells[i].Index > last) Recycle(i);
            }

            for (var index = first; index <= last; index++)
            {
                if (!HasCell(index)) Add(index);
            }
        }
        finally
        {
            _isFilling = false;
        }
    }

    /// <summary>In a loop the numbers run on: one past the last place is the first place of the next round.</summary>
    private (int First, int Last) FindPlacesInSight()
    {
        if (Count == 0 || ViewportSize <= 0f) return (0, -1);
        var from = Position;
        var to = from + ViewportSize;
        var round = _isLooping ? (int)MathF.Floor(from / _starts[^1]) : 0;
        var first = round * Count;
        while (StartOfRunning(first + 1) <= from && (_isLooping || first < Count - 1)) first++;
        var last = first;
        while (StartOfRunning(last + 1) < to && (_isLooping || last < Count - 1)) last++;
        return (first, last);
    }

    private void Add(int index)
    {
        var place = PlaceOf(index);
        var view = Source!.ViewFor(this, place);
        var area = (RectTransform)view.Transform;
        var start = StartOfRunning(index);
        var size = _starts[place + 1] - _starts[place] - Spacing;
        if (IsVertical)
        {
            area.AnchorMin = area.AnchorMin with { Y = 1f };
            area.AnchorMax = area.AnchorMax with { Y = 1f };
            area.AnchoredPosition = area.AnchoredPosition with { Y = -start - size * (1f - area.Pivot.Y) };
        }
        else
        {
            area.AnchorMin = area.AnchorMin with { X = 0f };
            area.AnchorMax = area.AnchorMax with { X = 0f };
            area.AnchoredPosition = area.AnchoredPosition with { X = start + size * area.Pivot.X };
        }

        area.SetSize(IsVertical ? Axis.Vertical : Axis.Horizontal, size);
        _cells.Add(new Cell(index, view));
    }

    private void Recycle(int cellIndex)
    {
        var view = _cells[cellIndex].View;
        _cells.RemoveAt(cellIndex);
        if (!view.IsAlive()) return;
        WillRecycle?.Invoke(view);
        view.Object.SetActive(false);
        if (!_templates.TryGetValue(view, out var template))
        {
            Lifetime.Destroy(view.Object);
            return;
        }

        if (!_spares.TryGetValue(template, out var spares)) _spares[template] = spares = new Stack<Component>();
        spares.Push(view);
    }

    private bool HasCell(int index)
    {
        foreach (var cell in _cells)
        {
            if (cell.Index == index) return true;
        }

        return false;
    }

    private int PlaceOf(int index) => ((index % Count) + Count) % Count;

    private float StartOfRunning(int index)
    {
        if (!_isLooping) return _starts[index];
        var place = PlaceOf(index);
        return (index - place) / Count * _starts[^1] + _starts[place];
    }

    private readonly record struct Cell(int Index, Component View);
}
