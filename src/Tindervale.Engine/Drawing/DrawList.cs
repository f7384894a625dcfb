using System.Runtime.InteropServices;
using Tindervale.Engine.Objects;

namespace Tindervale.Engine.Drawing;

/// <summary>A visual with the alpha and mask inherited from its groups.</summary>
public readonly record struct DrawItem(IVisual Visual, float Alpha, ClipArea? Clip);

/// <summary>
/// The visible components of a scene in the order in which they are drawn, the lowest first. The pointer looks for what
/// it hits in the same list, from the end. One list is filled again and again and allocates nothing once it has grown.
/// </summary>
public sealed class DrawList
{
    private readonly List<DrawItem> _found = [];
    private readonly List<DrawItem> _items = [];
    private readonly List<List<Entry>> _units = [];

    private int _unitCount;

    public ReadOnlySpan<DrawItem> Items => CollectionsMarshal.AsSpan(_items);

    /// <summary>Replaces the contents by what the scene shows now.</summary>
    public void Collect(Scene scene)
    {
        _found.Clear();
        _items.Clear();
        _unitCount = 0;
        var state = new VisualState { Alpha = 1f, Unit = OpenUnit() };
        for (var i = 0; i < scene.RootCount; i++) Visit(scene.RootAt(i), state);
        Emit(0);
    }

    /// <summary>Drops all references, so that an unused list keeps no components alive.</summary>
    public void Clear()
    {
        _found.Clear();
        _items.Clear();
    }

    private void Visit(SceneObject item, VisualState state)
    {
        if (!item.ActiveInHierarchy) return;
        var count = item.ComponentCount;
        for (var i = 1; i < count; i++)
        {
            if (item.ComponentAt(i) is IVisualGroup group && item.ComponentAt(i).IsLive) group.Enter(ref state);
        }

        if (state.IsHidden) return;
        if (state.NewUnit is { } place)
        {
            var unit = OpenUnit();
            Add(state.IsNewUnitOutside ? 0 : state.Unit, place, ~unit);
            state.Unit = unit;
            state.NewUnit = null;
        }

        for (var i = 1; i < count; i++)
        {
            if (item.ComponentAt(i) is not IVisual visual || !item.ComponentAt(i).IsLive) continue;
            Add(state.Unit, visual.Sorting, _found.Count);
            _found.Add(new DrawItem(visual, state.Alpha, state.Clip));
        }

        var transform = item.Transform;
        for (var i = 0; i < transform.ChildCount; i++) Visit(transform.ChildAt(i).Object, state);
    }

    private int OpenUnit()
    {
        if (_unitCount == _units.Count) _units.Add([]);
        _units[_unitCount].Clear();
        return _unitCount++;
    }

    private void Add(int unit, SortingPlace place, int what)
    {
        var entries = _units[unit];
        entries.Add(new Entry(place, entries.Count, what));
    }

    private void Emit(int unit)
    {
        var entries = CollectionsMarshal.AsSpan(_units[unit]);
        if (!IsSorted(entries)) entries.Sort(static (a, b) => a.CompareTo(b));
        foreach (var entry in entries)
        {
            if (entry.What < 0) Emit(~entry.What);
            else _items.Add(_found[entry.What]);
        }
    }

    private static bool IsSorted(ReadOnlySpan<Entry> entries)
    {
        for (var i = 1; i < entries.Length; i++)
        {
            if (entries[i - 1].Place.CompareTo(entries[i].Place) > 0) return false;
        }

        return true;
    }

    /// <summary><paramref name="What"/> is a found item or, as its complement, a unit.</summary>
    private readonly record struct Entry(SortingPlace Place, int Index, int What)
    {
        public int CompareTo(Entry other)
        {
            var byPlace = Place.CompareTo(other.Place);
            return byPlace != 0 ? byPlace : Index.CompareTo(other.Index);
        }
    }
}
