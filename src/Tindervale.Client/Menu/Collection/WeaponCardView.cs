/*
 * Shows one weapon of the collection and passes clicks on to whoever supplied the state.
 * UpdateView copies a WeaponCardState into the pictures, texts, progress bar and animator flags,
 * and keeps the callback given with it. A click reaches HandleClicked either through the button or
 * through the card's own pointer handler. The fields are filled by Build in the other half of the
 * class, which has to have run before UpdateView is called.
 */
using Tindervale.Client.Core;
using Tindervale.Client.Core.Localization;
using Tindervale.Client.UI.Widgets;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Motion;
using Tindervale.Engine.Objects;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Core.Localization;
using Tindervale.Gameplay.Core.Weapons;

namespace Tindervale.Client.Menu.Collection;

/// <summary>A weapon in the collection, found or still to be found.</summary>
public sealed partial class WeaponCardView : SceneComponentBase, IPointerClick
{
    /// <summary>
    /// These four names have to match the flags declared in Looks, since the id is made from the
    /// name.
    /// </summary>
    private static readonly int s_isOpenedId = Animator.Id("IsOpened");
    private static readonly int s_isClosedId = Animator.Id("IsClosed");
    private static readonly int s_isUpgradableId = Animator.Id("IsUpgradable");
    private static readonly int s_canUseAdUpgradeId = Animator.Id("CanUseAdUpgrade");

    private ModeGameObjectToggle _activeModeToggle = null!;
    private Image _previewImage = null!;

    /// <summary>Lets pictures of all proportions stand on the same ground.</summary>
    private SizeImageAdapter _previewSize = null!;

    private LocalizedText _weaponNameText = null!;
    private LocalizedText _weaponLevelText = null!;
    private LocalizedText _closedStateText = null!;
    private Animator _animator = null!;
    private WeaponCardProgress _weaponCardProgress = null!;
    private Button _button = null!;
    private Image _backDamageType = null!;
    private Image _iconDamageType = null!;
    /// <summary>
    /// Filled once by Build. UpdateView looks types up with GetValueOrDefault, so an unknown one
    /// yields null instead of an exception.
    /// </summary>
    private readonly Dictionary<WeaponDamageType, Sprite?> _backgroundsByWeaponDamageType = [];
    private Image _cardDamageTypeBackground = null!;
    private SceneObject _newMarker = null!;

    private Action? _onClick;

    /// <summary>The state shown last.</summary>
    public WeaponCardState CurrentState { get; set; }

    /// <summary>
    /// Can be called again on the same card: state and callback are both replaced, and a null
    /// callback makes the card ignore clicks.
    /// </summary>
    public void UpdateView(in WeaponCardState state, Action? onClick)
    {
        CurrentState = state;
        _onClick = onClick;
        _activeModeToggle.SetActiveMode(state.IsOpened);
        _previewSize.SetSprite(state.Display.PreviewSprite);
        _backDamageType.Show(state.Display.DamageTypeBackSprite);
        _iconDamageType.Show(state.Display.DamageTypeIconSprite);
        _cardDamageTypeBackground.Show(_backgroundsByWeaponDamageType.GetValueOrDefault(state.Display.DamageType));
        ShowName(state.Display.WeaponName);
        _weaponLevelText.SetText(LocalizationKeys.Common.LV0, state.Level);
        _closedStateText.SetText(state.ClosedStateTerm, state.UnlockAtLevel);
        _weaponCardProgress.UpdateView(state);
        _newMarker.SetActive(state.ShowNewMarker);
        _animator.SetBool(s_isOpenedId, state.IsOpened);
        _animator.SetBool(s_isClosedId, !state.IsOpened);
        // Both offers are tied to an opened card. With IsOpened false and CanUpgrade true the flag
        // stays false, so "Closed" is the one look whose condition holds.
        _animator.SetBool(s_isUpgradableId, state.IsOpened && state.CanUpgrade);
        _animator.SetBool(s_canUseAdUpgradeId, state.IsOpened && state.CanUseAdUpgrade);

        // Cards are also made at the end of a frame, when animators have had their turn.
        _animator.Evaluate();
    }

    /// <summary>
    /// Hides the marker without touching CurrentState; the next UpdateView sets it again from the
    /// state it is given.
    /// </summary>
    public void HideNewMarker() => _newMarker.SetActive(false);

    /// <summary>For clicks beside the button, which lies on a child of the card.</summary>
    void IPointerClick.OnPointerClick(PointerEvent e)
    {
        // Asks the button whether it could be pressed, so the rim of the card goes dead together
        // with the button.
        if (e.Button == PointerButton.Left && _button is { IsActiveAndEnabled: true, Interactable: true }) HandleClicked();
    }

    protected override void OnWake()
    {
        base.OnWake();
        // Subscribed once, while the callback behind it is looked up at each click. UpdateView can
        // thus change the action without touching the button.
        _button.Clicked += HandleClicked;
    }

    protected override void ValidateDependencies() =>
        RequireNotNull(_backgroundsByWeaponDamageType, nameof(_backgroundsByWeaponDamageType));

    private void ShowName(string key)
    {
        var isNamed = !string.IsNullOrWhiteSpace(key);
        // The key is trimmed before the weapons group is added, so " Bow " and "Bow" lead to the
        // same term.
        _weaponNameText.Term = isNamed ? GameLocalization.GetTermWithGroup(key.Trim(), LocalizationKeys.Weapons.GroupKey) : "";

        // Without a term a label keeps its text.
        if (!isNamed) _weaponNameText.Object.Get<TextLabel>()!.Text = "";
    }

    private void HandleClicked() => _onClick?.Invoke();
}
