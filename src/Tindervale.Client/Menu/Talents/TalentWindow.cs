using System.Numerics;
using Tindervale.Client.Menu.Shell;
using Tindervale.Client.UI.Windows;
using Tindervale.Engine.Motion;
using Tindervale.Engine.Objects;
using Tindervale.Engine.Tasks;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Progression.Talents;

namespace Tindervale.Client.Menu.Talents;

/// <summary>The talent tree. It grows upwards: its first line stands at the bottom, right above the roots.</summary>
public sealed partial class TalentWindow : BaseWindow, IListSource, IPointerClick, ISectionTransitionAwareWindow
{
    private const int NoLine = -1;
    private const float Middle = 0.5f;
    private const float AutoScrollSeconds = 0.45f;
    private const float Bottom = 1f;

    private readonly Template<TalentLineView> _lineTemplate = TalentLineView.Template;
    private readonly Template<BaseTalentLineView> _footerTemplate = TalentLineView.FooterTemplate;
    private readonly Template<TalentBuyPopup> _buyPopup = TalentBuyPopup.Template;
    private readonly float _comeBackShifftOffset = 100f;

    private TalentMaxBoughtLineFollower _maxBoughtLine = null!;
    private RecyclingList _scroller = null!;
    private SceneObject _comeBackContainer = null!;
    private Button _comeBackButton = null!;

    private readonly Dictionary<int, TalentLineView> _activeLines = [];
    private IReadOnlyList<TalentLineRenderData> _lines = [];
    private TalentBuyPopup _popup = null!;
    private TalentPopupRenderData? _popupData;
    private string _selectedNodeId = "";
    private int _maxBoughtLineIndex = NoLine;
    private int _autoScrollLineIndex = NoLine;
    private float _lineHeight;
    private float _footerHeight;
    private bool _isAutoScrolling;
    private bool _isReloading;

    private Action<TalentNodeConfigData>? _cellClicked;
    private Action<TalentNodeConfigData>? _buyClicked;
    private Action? _backgroundClicked;

    int IListSource.Count => _lines.Count + 1;

    public void Bind(Action<TalentNodeConfigData> cellClicked, Action<TalentNodeConfigData> buyClicked, Action backgroundClicked) =>
        (_cellClicked, _buyClicked, _backgroundClicked) = (cellClicked, buyClicked, backgroundClicked);

    /// <summary>Shows the tree anew, in the same place if the player is looking at it.</summary>
    public void Render(TalentScreenRenderData? data)
    {
        _lines = data?.Lines ?? [];
        _selectedNodeId = data?.SelectedNodeId ?? "";
        _popupData = data?.PopupData;
        _maxBoughtLineIndex = data?.MaxBoughtLineIndex ?? NoLine;
        _autoScrollLineIndex = data?.AutoScrollLineIndex ?? NoLine;
        _activeLines.Clear();
        _isReloading = true;
        try
        {
            _scroller.Source = this;
            _scroller.Reload(State == WindowState.Opened ? _scroller.NormalisedPosition : Bottom);
        }
        finally
        {
            _isReloading = false;
        }

        RefreshOverlays();

        // Sizes are final only at the end of the frame.
        RefreshOverlaysAtEndOfFrameAsync().Forget(this);
    }

    public void ScrollToTalent(string nodeId)
    {
        for (var i = 0; i < _lines.Count; i++)
        {
            if (_lines[i].LeftCell?.Node?.nodeId != nodeId && _lines[i].RightCell?.Node?.nodeId != nodeId) continue;
            _autoScrollLineIndex = i;
            StartAutoScroll();
            return;
        }
    }

    public void PlayOpenVfx(string nodeId) => FindCell(nodeId)?.PlayOpenVfx();

    /// <summary>Leads the player up to the highest talent that he has.</summary>
    public async Task OnSectionTransitionCompletedAsync(CancellationToken cancellationToken)
    {
        await Frames.EndOfFrame(cancellationToken);
        if (!IsLine(_autoScrollLineIndex)) return;
        var lineMiddle = _scroller.StartOf(RowOf(_autoScrollLineIndex)) + Middle * _lineHeight;
        if (lineMiddle >= _scroller.Position + Middle * _scroller.ViewportSize) return;
        StartAutoScroll();
        if (await Frames.Until(() => !_isAutoScrolling, cancellationToken).Quietly()) StopAutoScroll();
    }

    float IListSource.SizeOf(int index) => index == _lines.Count ? _footerHeight : _lineHeight;

    Component IListSource.ViewFor(RecyclingList list, int index)
    {
        if (index == _lines.Count)
        {
            var footer = list.Take(_footerTemplate);
            footer.Name = "TalentFooterLine";
            return footer;
        }

        var lineIndex = RowOf(index);
        var view = list.Take(_lineTemplate);
        view.Name = FormattableString.Invariant($"TalentLine {lineIndex}");
        view.Bind(lineIndex, _lines[lineIndex], HandleCellClicked, _selectedNodeId);
        _activeLines[lineIndex] = view;
        return view;
    }

    void IPointerClick.OnPointerClick(PointerEvent e)
    {
        CompleteAutoScroll();
        _backgroundClicked?.Invoke();
    }

    protected override void OnWake()
    {
        _popup = Templates.Create(_buyPopup, Transform);
        base.OnWake();
        _lineHeight = _lineTemplate.Prototype.Height;
        _footerHeight = ((RectTransform)_footerTemplate.Prototype.Transform).Size.Y;
        _maxBoughtLine.SetTargetLineView(null);
        _popup.BuyRequested += HandleBuyRequested;
        _scroller.Scrolled += HandleScrolled;
        _scroller.WillRecycle += HandleLineWillRecycle;
        _comeBackButton.Clicked += HandleComeBackClicked;
    }

    /// <summary>A disabled list ends its jump without calling the completion callback.</summary>
    protected override void OnDisable() => _isAutoScrolling = false;

    private bool IsLine(int index) => index >= 0 && index < _lines.Count;

    /// <summary>The list's row of a line, and the other way round.</summary>
    private int RowOf(int lineIndex) => _lines.Count - 1 - lineIndex;

    private TalentCellView? FindCell(string nodeId)
    {
        foreach (var line in _activeLines.Values)
        {
            if (line.TryGetCell(nodeId) is { } cell) return cell;
        }

        return null;
    }

    private void HandleCellClicked(TalentCellView cell)
    {
        // After the jump the cell may show another talent.
        var node = cell.Node;
        CompleteAutoScroll();
        if (node is not null) _cellClicked?.Invoke(node);
    }

    private void HandleBuyRequested()
    {
        if (_popupData is not null) _buyClicked?.Invoke(_popupData.Node);
    }

    private void HandleScrolled()
    {
        if (!_isReloading) RefreshOverlays();
    }

    private void HandleLineWillRecycle(Component row)
    {
        if (row is TalentLineView line && _activeLines.GetValueOrDefault(line.DataIndex) == line) _activeLines.Remove(line.DataIndex);
    }

    private void HandleComeBackClicked()
    {
        StopAutoScroll();
        _scroller.Position = _scroller.ScrollSize;
    }

    private void StartAutoScroll()
    {
        _isAutoScrolling = true;
        _scroller.JumpTo(
            RowOf(_autoScrollLineIndex), Middle, Middle, ease: Ease.InOutCubic, seconds: AutoScrollSeconds, done: () => _isAutoScrolling = false);
    }

    private void StopAutoScroll()
    {
        if (!_isAutoScrolling) return;
        _isAutoScrolling = false;
        _scroller.Position = _scroller.Position;
    }

    /// <summary>Finishes a running auto-scroll at once, so that what was clicked stands still.</summary>
    private void CompleteAutoScroll()
    {
        if (!_isAutoScrolling) return;
        StopAutoScroll();
        if (IsLine(_autoScrollLineIndex)) _scroller.JumpTo(RowOf(_autoScrollLineIndex), Middle, Middle);
    }

    private async Task RefreshOverlaysAtEndOfFrameAsync()
    {
        await Frames.EndOfFrame(DestroyToken);
        RefreshOverlays();
    }

    /// <summary>Updates the marker, the popup and the come-back button for the current scroll position.</summary>
    private void RefreshOverlays()
    {
        _maxBoughtLine.SetTargetLineView(_activeLines.GetValueOrDefault(_maxBoughtLineIndex));
        _comeBackContainer.SetActive(_scroller.ScrollSize - _scroller.Position > MathF.Max(_comeBackShifftOffset, 0f));
        RefreshPopup();
    }

    private void RefreshPopup()
    {
        if (_popupData is null || FindCell(_selectedNodeId) is not { } cell)
        {
            _popup.Hide();
            return;
        }

        var direction = cell.ResolvePopupDirection();
        var anchor = cell.GetAnchorPoint(direction).Position;
        _popup.Show(Transform.ToLocal(new Vector2(anchor.X, anchor.Y)), direction, _popupData);
        _popup.KeepWithin((RectTransform)_scroller.Transform);
        _popup.Transform.SetLast();
    }
}
