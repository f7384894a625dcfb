/*
 * Shows one talent and reports clicks on it. Bind copies a record into the widgets that Build
 * made, and keeps the node and its track for later questions. To open the popup,
 * ResolvePopupDirection gives a direction and GetAnchorPoint the matching point on the cell;
 * TalentBuyPopup.Show reads directions in the same sense. Clicked passes the cell itself, so a
 * listener can read Node from it.
 */
using System.Numerics;
using Tindervale.Client.Core;
using Tindervale.Client.UI.TutorialOverlay;
using Tindervale.Client.UI.Widgets;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Motion;
using Tindervale.Engine.Objects;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Progression.Talents;

namespace Tindervale.Client.Menu.Talents;

/// <summary>One talent of the tree.</summary>
public sealed partial class TalentCellView : SceneComponentBase
{
    private const string FirstFreeNodeId = "primary_1_0";
    private const string FirstFreeAnchorId = "talent_first_free";

    /// <summary>
    /// Filled once by Build, with null where no sprite was found.
    /// </summary>
    private readonly Dictionary<TalentCellViewState, Sprite?> _backSpritesByState = [];
    private readonly Dictionary<string, Sprite?> _mainIconsById = [];
    private Image _backImage = null!;
    private Image _talentPreview = null!;
    private SceneObject _glow = null!;
    private SceneObject _checkBox = null!;
    private Button _button = null!;
    private TextLabel _nameText = null!;
    private RectTransform _upPoint = null!;
    private RectTransform _downPoint = null!;
    private RectTransform _rightPoint = null!;
    private RectTransform _leftPoint = null!;
    private SceneObject _greenMarker = null!;
    private ParticleEffect? _openVfx;

    private string _trackId = "";

    public event Action<TalentCellView>? Clicked;

    public TalentNodeConfigData? Node { get; private set; }

    /// <param name="record">Null hides the cell.</param>
    /// <param name="isPopupShown">Whether the popup is open for this talent.</param>
    public void Bind(TalentCellRenderData? record, bool isPopupShown)
    {
        Node = record?.Node;
        // Trimmed here because ResolvePopupDirection compares the whole text; a stray space would
        // put a primary talent on the other branch.
        _trackId = Node?.trackId?.Trim() ?? "";
        // The marker and the tutorial's anchor are set before the early return, so a cell that is
        // bound to null also gives up those of its former talent.
        _greenMarker.SetActive(Node is not null && record!.CanBuy);
        RefreshTutorialAnchor();
        Object.SetActive(Node is not null);
        if (Node is null) return;
        // A state or talent id without an entry yields null here instead of an exception.
        _backImage.Show(_backSpritesByState.GetValueOrDefault(record!.State));
        _talentPreview.Show(_mainIconsById.GetValueOrDefault(Node.talentId.Trim()));
        _glow.SetActive(isPopupShown);
        _checkBox.SetActive(record.State == TalentCellViewState.Claimed);
        _nameText.Text = record.NameText;
    }

    /// <summary>Where the popup finds room: beside talents of the first track, above or below those of the second.</summary>
    public Vector3 ResolvePopupDirection()
    {
        if (string.Equals(_trackId, TalentTrackIds.Primary, StringComparison.OrdinalIgnoreCase)) return Vector3.UnitX;
        // Compares heights in the root's own space, at the moment of the call. On a screen from
        // -1000 to 1000 the centre is 0: a cell at 400 gives up, so the popup goes below it, and
        // one at 0 or lower gives down. Without a RectTransform as root the answer is down as
        // well.
        return Transform.Root is RectTransform screen && screen.ToLocal(Transform.Position).Y > screen.Rect.Center.Y
            ? Vector3.UnitY
            : -Vector3.UnitY;
    }

    public RectTransform GetAnchorPoint(Vector3 direction)
    {
        if (TalentBuyPopup.IsSame(direction, Vector3.UnitX)) return _rightPoint;
        if (TalentBuyPopup.IsSame(direction, -Vector3.UnitX)) return _leftPoint;
        // The points are named after the direction, not after their place: _upPoint lies at the
        // cell's lower end, where a popup below it attaches. Any direction that is not right, left
        // or down ends there too.
        return TalentBuyPopup.IsSame(direction, -Vector3.UnitY) ? _downPoint : _upPoint;
    }

    public void PlayOpenVfx() => _openVfx?.Play();

    protected override void OnWake()
    {
        base.OnWake();
        _button.Clicked += HandleClicked;
    }

    protected override void ValidateDependencies()
    {
        RequireNotNull(_backSpritesByState, nameof(_backSpritesByState));
        RequireNotNull(_mainIconsById, nameof(_mainIconsById));
    }

    /// <summary>The first talent is free, and a tutorial leads to it.</summary>
    private void RefreshTutorialAnchor() => _button.Object.GetOrAdd<TutorialAnchor>().Configure(
        _button.Transform as RectTransform, Node?.nodeId == FirstFreeNodeId ? FirstFreeAnchorId : "", clearRolePoints: true);

    private void HandleClicked() => Clicked?.Invoke(this);
}
