/*
 * Shows everything about one weapon and reports the player's presses to its owner. Bind stores the
 * callbacks, then Show or ShowForMasteryUnlock leads into Render, which replaces _currentData,
 * fills texts and pictures, chooses tier and tab and finally turns the root on. As a window it
 * gets both steps from ApplyArgs. With a deferred Show, the level and the changed stats wait until
 * PlayLevelUpAnimation is called. Hide ends in HideVisuals, which stops the routines and clears
 * the state, so that the next Show starts afresh on the first tab.
 */
using Tindervale.Client.Core.Localization;
using Tindervale.Client.UI.Rewards;
using Tindervale.Client.UI.Widgets;
using Tindervale.Client.UI.Windows;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Objects;
using Tindervale.Engine.Services;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Core.Localization;
using Tindervale.Gameplay.Meta.Rewards;
using Tindervale.Gameplay.Meta.WeaponInfo;
using Tindervale.Gameplay.Services.Audio;

namespace Tindervale.Client.Hud.WeaponInfo;

public sealed class WeaponInfoPopupWindowArgs(WeaponInfoPopupDisplayData displayData) : IWindowArgs
{
    /// <summary>
    /// Rejects null here, so ApplyArgs can pass the data on without a check; a null given to Show
    /// would hide the popup.
    /// </summary>
    public WeaponInfoPopupDisplayData DisplayData { get; } = displayData ?? throw new ArgumentNullException(nameof(displayData));
}

/// <summary>
/// Everything about one weapon. In a run it is a window; the menu's window of a weapon holds it as its contents and binds
/// the upgrade buttons. It only reports presses through callbacks.
/// </summary>
public sealed partial class WeaponInfoPopupView : BaseWindow, IGameplayModalWindow
{
    private const string TextGroup = "Weapons";

    /// <summary>
    /// The service is optional: without one, presses on the upgrade button make no sound but still
    /// work.
    /// </summary>
    [Inject(Optional = true)]
    private readonly IAudioService? _audioService = null;

    private SceneObject rootObject = null!;
    private CanvasGroup interactionCanvasGroup = null!;
    private Button overlayCloseButton = null!;
    private Button screenCloseButton = null!;
    private Image backImage = null!;
    private Image iconImage = null!;
    private Image shapeImage = null!;
    private Image[] starImages = [];

    /// <summary>The cloth of each tier.</summary>
    private SceneObject[] tierRibbons = [];

    private LocalizedText weaponNameText = null!;
    private Image damageTypeIconImage = null!;
    private LocalizedText levelText = null!;
    private TextLabel descriptionText = null!;
    private Image abilityIconImage = null!;
    private TextLabel abilityDescriptionText = null!;
    private Image _weaponCardPreviewImage = null!;
    private TextLabel _weaponCardPreviewCountText = null!;

    private Action? _onCloseRequested;
    private Action? _onUpgradeRequested;
    private Action? _onTrainingTicketsRequested;
    private Action? _onRewardedAdKillsRequested;
    private IRewardVisuals? _rewardVisualService;
    /// <summary>
    /// Null while no weapon is shown. The tab, tier and upgrade methods read it, so Render sets it
    /// before calling them.
    /// </summary>
    private WeaponInfoPopupDisplayData? _currentData;

    GameplayModalType IGameplayModalWindow.ModalType => GameplayModalType.WeaponInfo;

    public bool IsVisible => rootObject.ActiveSelf;

    /// <summary>Sets the callbacks for the player's clicks; a button without one does nothing.</summary>
    /// <param name="rewardVisualService">For the pictures of cards and tokens.</param>
    public void Bind(
        Action? onCloseRequested, Action? onUpgradeRequested = null, Action? onTrainingTicketsRequested = null,
        Action? onRewardedAdKillsRequested = null, IRewardVisuals? rewardVisualService = null)
    {
        // All five values are replaced on each call, so an argument left out removes what an
        // earlier call had set.
        _onCloseRequested = onCloseRequested;
        _onUpgradeRequested = onUpgradeRequested;
        _onTrainingTicketsRequested = onTrainingTicketsRequested;
        _onRewardedAdKillsRequested = onRewardedAdKillsRequested;
        _rewardVisualService = rewardVisualService;
    }

    public override void ApplyArgs(IWindowArgs? args)
    {
        if (args is not WeaponInfoPopupWindowArgs info) throw new InvalidOperationException("WeaponInfoPopupView requires WeaponInfoPopupWindowArgs.");
        // Binds closing alone, so in this mode the upgrade, ticket and ad presses lead to no
        // action.
        Bind(Hide);
        Show(info.DisplayData);
    }

    /// <summary>Shows a weapon. An open window stays on its current tab.</summary>
    /// <param name="deferLevelTextUpdate">Keeps level and numbers until <see cref="PlayLevelUpAnimation"/>.</param>
    public void Show(WeaponInfoPopupDisplayData? data, bool deferLevelTextUpdate = false) =>
        Render(data, deferLevelTextUpdate, IsVisible ? _selectedTab : PopupTab.Info);

    /// <summary>Opens the mastery tab and animates the unlock of the given level's mastery.</summary>
    public void ShowForMasteryUnlock(WeaponInfoPopupDisplayData? data, bool deferLevelTextUpdate, int masteryUnlockLevel)
    {
        Render(data, deferLevelTextUpdate, PopupTab.Mastery);
        // Must follow Render, which creates the mastery items that the animation looks up and
        // turns the root on.
        if (data is not null) PlayMasteryUnlockAnimation(masteryUnlockLevel);
    }

    public void Hide()
    {
        // An initialised window closes through its base class, and OnCloseAsync then hides the
        // visuals. Embedded contents have no window to close and hide directly.
        if (IsInitialized) Close();
        else HideVisuals();
    }

    protected override void OnWake()
    {
        base.OnWake();
        overlayCloseButton.Clicked += HandleCloseClicked;
        screenCloseButton.Clicked += HandleCloseClicked;
        for (var i = 0; i < _tabs.Length; i++)
        {
            // A copy for each turn of the loop. A handler that captured i itself would see its
            // final value, 3, whichever tab was pressed.
            var tab = (PopupTab)i;
            _tabs[i].Button.Clicked += () => HandleTabClicked(tab);
        }

        for (var i = 0; i < _mergeLevels.Length; i++)
        {
            // Copied for the same reason, and shifted by one because tiers count from 1.
            var level = i + 1;
            _mergeLevels[i].Button.Clicked += () => SelectMergeLevel(level);
        }

        upgrade.Button.Clicked += HandleUpgradeClicked;
        leftAction.Button.Clicked += HandleLeftActionClicked;
        rewardedAdKills.Button.Clicked += HandleRewardedAdKillsClicked;
        // Read before any slide has moved the panel, since later slides start and end relative to
        // this position.
        _weaponCardPanelRestingPosition = _weaponCardPanelAnimationRoot.AnchoredPosition;
    }

    protected override void OnEnable() => levelTextAnimationEventRelay.OnCallbackInvoked += HandleLevelTextCallback;

    protected override void OnDisable()
    {
        levelTextAnimationEventRelay.OnCallbackInvoked -= HandleLevelTextCallback;
        // A disabled view must not keep a half-played unlock, which would leave input switched
        // off.
        StopMasteryUnlockAnimation();
    }

    protected override Task OnCloseAsync(WindowCloseRequest closeRequest, CancellationToken cancellationToken)
    {
        HideVisuals();
        return Task.CompletedTask;
    }

    private void Render(WeaponInfoPopupDisplayData? data, bool isDeferred, PopupTab tab)
    {
        if (data is null)
        {
            Hide();
            return;
        }

        // Both animations end before the data changes, as they work on rows and items that are
        // prepared anew or replaced below.
        _statLevelUp.Cancel();
        StopMasteryUnlockAnimation();
        _currentData = data;
        weaponNameText.Term = GameLocalization.GetTermWithGroup(data.WeaponName?.Trim(), TextGroup);
        // Going from level 4 to 5, a deferred call leaves "4" on screen and stores 5 until the
        // animation's callback.
        if (isDeferred) _pendingLevel = data.WeaponLevel;
        else ShowLevel(data.WeaponLevel);
        descriptionText.Text = GameLocalization.GetText(data.Description, TextGroup);
        abilityDescriptionText.Text = GameLocalization.GetText(data.AbilityDescription, TextGroup);
        RenderPictures(data);
        SelectMergeLevel(data.Level, isDeferred);
        RebuildMasteryItems(data);
        // Follows the change of data because the ability tab depends on it. It also refreshes the
        // progress and the upgrade buttons.
        SelectTab(tab);
        // Puts the card panel in its place without a slide and shows or hides it by its unlocked
        // flag.
        RestWeaponCardPanel();
        rootObject.SetActive(true);
    }

    private void RenderPictures(WeaponInfoPopupDisplayData data)
    {
        backImage.Show(data.BackSprite);
        iconImage.Show(data.IconSprite);
        shapeImage.Show(data.ShapeSprite);
        abilityIconImage.Show(data.AbilityIconSprite);
        damageTypeIconImage.Show(data.DamageTypeIconSprite);
        _weaponCardPreviewImage.Show(GetWeaponCardSprite(data));
        // Without cards the label shows a dash instead of a zero.
        _weaponCardPreviewCountText.Text = data.CardCount < 1 ? "-" : Amounts.Times(data.CardCount);
        // Level is the merge tier here, not the weapon's level, which is WeaponLevel. Tier 3 shows
        // the third ribbon and three stars, all with the sprite star-tier-3.
        var tier = Math.Clamp(data.Level, MinMergeLevel, MaxMergeLevel);
        for (var i = 0; i < tierRibbons.Length; i++) tierRibbons[i].SetActive(i + 1 == tier);
        for (var i = 0; i < starImages.Length; i++)
        {
            starImages[i].Object.SetActive(i < tier);
            starImages[i].Sprite = SpriteStore.Find($"icons/star-tier-{tier}");
        }
    }

    /// <summary>
    /// Falls back to the weapon's own icon when no picture service is bound or it has no sprite for
    /// the card.
    /// </summary>
    private Sprite? GetWeaponCardSprite(WeaponInfoPopupDisplayData data) =>
        _rewardVisualService?.GetSpriteOrNull(new Reward(RewardKind.WeaponCard, data.WeaponId, 1)) ?? data.IconSprite;

    private void ShowLevel(int level)
    {
        // Settles a level that was held back, so a later animation callback has nothing left to
        // write.
        _pendingLevel = null;
        levelText.SetText(LocalizationKeys.Common.LV_0, Math.Max(0, level));
    }

    private void HideVisuals()
    {
        rootObject.SetActive(false);
        _statLevelUp.Cancel();
        // Comes before the items are destroyed, because stopping the unlock still applies the real
        // state to each of them.
        StopMasteryUnlockAnimation();
        DestroyMasteryItems();
        _currentData = null;
        _pendingLevel = null;
        // Reset here because the animation's callback may not come once the root is off, and the
        // next weapon would open with a locked upgrade button.
        _isLevelUpAnimationPlaying = false;
    }

    private void HandleCloseClicked() => _onCloseRequested?.Invoke();
}
