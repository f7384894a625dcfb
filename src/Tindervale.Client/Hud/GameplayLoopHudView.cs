/*
 * Takes the state of the battle from controllers and spreads it over the HUD's labels, panels and
 * effects, while button presses go the other way through _callbacks. OnWake subscribes to the
 * buttons once, and Bind supplies or replaces the callbacks that the handlers look up at each
 * press. ApplySceneBindings adds the objects that lie in the scene, and effects that need them do
 * nothing before that. Level and wave are also remembered in _place, from which the wave popup is
 * filled when it plays. Reset prepares the same HUD for another run, and OnDestroy detaches it
 * from the windows.
 */
using System.Diagnostics.CodeAnalysis;
using System.Numerics;
using Tindervale.Client.Core;
using Tindervale.Client.Core.Localization;
using Tindervale.Client.Hud.GameSpeed;
using Tindervale.Client.Presentation.Field;
using Tindervale.Client.UI.LevelEffects;
using Tindervale.Client.UI.RewardFlights;
using Tindervale.Client.UI.Widgets;
using Tindervale.Engine.Core;
using Tindervale.Engine.Motion;
using Tindervale.Engine.Objects;
using Tindervale.Engine.Services;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Battle;
using Tindervale.Gameplay.Combat.Abilities;
using Tindervale.Gameplay.Core.Levels;
using Tindervale.Gameplay.Core.Localization;
using Tindervale.Gameplay.Core.Visuals;
using Tindervale.Gameplay.Meta.Rewards;

namespace Tindervale.Client.Hud;

/// <summary>
/// The battle's HUD. Controllers push the run's state into it; it reports the player's presses through callbacks,
/// both its own and those in the windows that it opens.
/// </summary>
public sealed partial class GameplayLoopHudView : SceneComponentBase, IBattleHud
{
    private static readonly int s_show = Animator.Id("Show");
    /// <summary>
    /// Has to match the trigger name "Spawn" in the animator controller that
    /// GameplayUiSceneBindings builds for the flash.
    /// </summary>
    private static readonly int s_abilityCastStartedSpawnTrigger = Animator.Id("Spawn");

    public TextLabel currencyText = null!;
    public ParticleEffect gameSoftCurrencyVfx = null!;
    public LocalizedText levelWordText = null!;
    public TextLabel levelNumberText = null!;
    public LocalizedText waveNumberText = null!;
    public GameSpeedView gameSpeedView = null!;
    public XpProgressView xpProgressView = null!;
    internal BanLevelEffectsUi _banLevelEffectsUi = null!;
    public DeckPowerPanelView deckPowerPanelView = null!;
    public WeaponAbilityButtonsPanel weaponAbilityButtonsPanel = null!;
    internal AdsAbilityButtonsPanel _adsAbilityButtonsPanel = null!;
    public Button returnToMenuButton = null!;
    public Button ownedPerksButton = null!;
    public TextLabel ownedPerksSummaryText = null!;
    public WaveInfoPopupView waveInfoPopupView = null!;

    /// <summary>Holds everything that a video should not show.</summary>
    public CanvasGroup ostrelGamesBattleUiCanvasGroup = null!;

    public HeaderCurrencyItemView adsTicketsHeaderCurrencyItem = null!;

    /// <summary>Lets tickets fly to their counter.</summary>
    public UiRewardFlightPlayer rewardFlights = null!;

    public BaseDamageFlashView baseDamageFlash = null!;

    /// <summary>The boss banner; if null, no boss is announced.</summary>
    public SceneObject? bossIntroRoot;

    /// <summary>
    /// Optional: without a registered catalog it stays null and is passed on as null to the flight
    /// player.
    /// </summary>
    [Inject(Optional = true)] private readonly RewardFlightVisualCatalogSO? _rewardFlightVisualCatalog = null;

    private Animator? _cameraAnimator;
    private Animator? _abilityCastStartedWorldAnimator;
    private SceneObject? _ostrelGamesGreenChromakeyObject;
    private SceneObject? _ostrelGamesBlueChromakeyObject;

    /// <summary>
    /// Starts as a fresh instance, so that a press before Bind finds an object to read rather than
    /// null.
    /// </summary>
    private GameplayHudCallbacks _callbacks = new();
    private BattleDebugSettings? _battleDebugSettings;
    private GameplayHudRewardFlightPlayer? _rewardFlightPlayer;
    /// <summary>
    /// The last values from SetLevel and SetWave. They start at zero, which PlayWaveInfoPopup takes
    /// as not yet set.
    /// </summary>
    private (int Level, int Wave, int MaxWave) _place;

    public GameSpeedView GameSpeedView => gameSpeedView;

    public XpProgressView XpProgressView => xpProgressView;

    public Button OwnedPerksButton => ownedPerksButton;

    public bool IsBossIntroConfigured => bossIntroRoot.IsAlive();

    /// <summary>Stores the references that live in the scene rather than in the HUD.</summary>
    /// <param name="sceneCameraAnimator">May be left out: the camera then stands still.</param>
    public void ApplySceneBindings(
        Animator? sceneCameraAnimator, Animator? sceneAbilityCastStartedWorldAnimator, SceneObject? sceneOstrelGamesGreenChromakeyObject,
        SceneObject? sceneOstrelGamesBlueChromakeyObject)
    {
        _cameraAnimator = sceneCameraAnimator;
        _abilityCastStartedWorldAnimator = sceneAbilityCastStartedWorldAnimator;
        _ostrelGamesGreenChromakeyObject = sceneOstrelGamesGreenChromakeyObject;
        _ostrelGamesBlueChromakeyObject = sceneOstrelGamesBlueChromakeyObject;
        // The camera animator is left out of these checks because the scene may do without it.
        RequireAssigned(_abilityCastStartedWorldAnimator, "abilityCastStartedWorldAnimator");
        RequireAssigned(_ostrelGamesGreenChromakeyObject, "ostrelGamesGreenChromakeyObject");
        RequireAssigned(_ostrelGamesBlueChromakeyObject, "ostrelGamesBlueChromakeyObject");
    }

    /// <summary>Sets the callbacks for the player's clicks and clears the ability buttons.</summary>
    public void Bind(GameplayHudCallbacks callbacks, BattleDebugSettings? battleDebugSettings = null)
    {
        (_callbacks, _battleDebugSettings) = (callbacks, battleDebugSettings);
        // The banner is optional, so it is hidden only where one exists; a new binding should not
        // start with an old announcement on screen.
        if (bossIntroRoot.IsAlive()) HideBossIntro();
        weaponAbilityButtonsPanel.Clear();
        _adsAbilityButtonsPanel.Clear();
    }

    public void ConfigureWeaponAbilityButtonsUi(WeaponVisualCatalog? weaponVisualCatalog) =>
        weaponAbilityButtonsPanel.Configure(weaponVisualCatalog);

    public void RenderLevelEffects(IReadOnlyList<LevelEffectType>? levelEffects) =>
        _banLevelEffectsUi.RenderHorizontal(LevelEffectPresentationData.Of(levelEffects));

    /// <summary>Resets the HUD for a new run in the same scene.</summary>
    public void Reset()
    {
        // A run begins with packing, so the power panel goes back to its preparation phase.
        deckPowerPanelView.SetPrepPhase(true);
        // Hiding comes first: it also cancels a result or revive offer that is still waiting to
        // open, which could otherwise appear in the new run. Only then are the stored values
        // cleared.
        HideResult();
        ResetResult();
    }

    public void SetCurrency(int currentCurrency) => currencyText.Text = Amounts.Plain(currentCurrency);

    public void PlayGameSoftCurrencyArrivalVfx()
    {
        // Clears the particles of the previous burst, so that arrivals in quick succession each
        // start the effect from its beginning.
        gameSoftCurrencyVfx.Stop(clear: true);
        gameSoftCurrencyVfx.Play();
    }

    public bool TryGetCurrencyTargetWorldPoint(out Vector3 worldPoint)
    {
        // The counter is part of the HUD at all times, so this succeeds in every case; the point
        // is the position of the currency label.
        worldPoint = currencyText.Transform.Position;
        return true;
    }

    /// <summary>The levels of a dungeon are called stages, or its first would be taken for the game's first.</summary>
    public void SetDungeonRun(bool isDungeonRun)
    {
        // Label and popup hold their terms separately, so both have to change together or they
        // would name the same level differently.
        levelWordText.Term = isDungeonRun ? "Common/STAGE" : "Common/LEVEL";
        waveInfoPopupView.LevelTerm = isDungeonRun ? LocalizationKeys.Common.STAGE_0 : LocalizationKeys.Common.LEVEL_0;
    }

    public void SetLevel(int levelNumber)
    {
        // Stored as well as shown, because PlayWaveInfoPopup hands the number to the popup again
        // just before it plays.
        _place.Level = levelNumber;
        levelNumberText.Text = levelNumber.ToString();
        waveInfoPopupView.SetLevel(levelNumber);
    }

    /// <param name="roundId">Not shown.</param>
    public void SetWave(int roundId, int waveId, int maxWave)
    {
        (_place.Wave, _place.MaxWave) = (waveId, maxWave);
        // The label shows any numbers, but the popup takes only positive ones: wave 0 of 10
        // appears in the label and leaves the popup's wave as it was, while wave 3 of 10 reaches
        // both.
        waveNumberText.SetText(LocalizationKeys.Common.WAVE_0_1, waveId, maxWave);
        if (waveId > 0 && maxWave > 0) waveInfoPopupView.SetWave(waveId, maxWave);
    }

    /// <summary>Announces level and wave, once in the scene's life.</summary>
    public void PlayWaveInfoPopup()
    {
        // Without a valid wave there is nothing to announce. Returning before PlayIfNeeded leaves
        // the popup unplayed, so a later call with real numbers can still show it.
        if (_place.Wave < 1 || _place.MaxWave < 1) return;
        waveInfoPopupView.SetLevel(_place.Level);
        waveInfoPopupView.SetWave(_place.Wave, _place.MaxWave);
        waveInfoPopupView.PlayIfNeeded();
    }

    public void SetDeckPower(float totalPower, float delta) => deckPowerPanelView.SetDeckPower(totalPower, delta);

    /// <param name="slotLimit">Not shown.</param>
    public void SetOwnedPerksSummary(int ownedCount, int slotLimit) => ownedPerksSummaryText.Text = ownedCount.ToString();

    public void SetAdSkipTicketCount(int count)
    {
        // Called every frame.
        if (adsTicketsHeaderCurrencyItem.Amount == count) return;
        // Reached only when the count differs from the shown amount, which spares the text and the
        // visibility from being set again in each frame.
        adsTicketsHeaderCurrencyItem.SetAmount(count);
        // The counter is visible only while there are tickets: going from 1 to 0 hides it, and
        // from 0 to 1 shows it.
        adsTicketsHeaderCurrencyItem.Object.SetActive(count > 0);
    }

    public bool TryGetAdsTicketFlightTarget([NotNullWhen(true)] out RectTransform? target)
    {
        target = adsTicketsHeaderCurrencyItem.FlightTarget;
        return target.IsAlive();
    }

    /// <summary>Lets gained tickets fly from a place on the screen to their counter.</summary>
    public void PlayAdsTicketRewardFlight(Vector2 sourceScreenPosition, int amount)
    {
        // Nothing flies for zero or negative amounts, nor when the target is missing or destroyed.
        if (amount <= 0 || !TryGetAdsTicketFlightTarget(out var target)) return;
        // With no tickets the counter is hidden, and the flight would end at nothing. While the
        // count stays the same, SetAdSkipTicketCount returns early and does not hide it again.
        adsTicketsHeaderCurrencyItem.Object.SetActive(true);
        // Created at the first flight and kept for later ones, so a battle without ticket rewards
        // does not build it.
        _rewardFlightPlayer ??= new GameplayHudRewardFlightPlayer(this, _rewardFlightVisualCatalog, rewardFlights);
        _rewardFlightPlayer.PlayAdsTicketFlight(sourceScreenPosition, target, amount, adsTicketsHeaderCurrencyItem.PlayRewardArrivalVfx);
    }

    /// <summary>Updates the ability buttons and their ad offers. Called each frame of a battle.</summary>
    /// <param name="rewardedCooldownWeaponIds">The weapons whose cooldown an ad may end.</param>
    public void SetWeaponAbilityButtons(
        IReadOnlyList<WeaponAbilityButtonUiState>? states, Action<string>? onClicked, ICollection<string>? rewardedCooldownWeaponIds,
        bool hasAdSkipTicket, Action<string>? onRewardedCooldownSuccess)
    {
        // The ability buttons come first, because the ad panel is given their panel and should
        // find it filled from the same states.
        weaponAbilityButtonsPanel.SetButtons(states, onClicked);
        _adsAbilityButtonsPanel.SetButtons(
            states, rewardedCooldownWeaponIds, hasAdSkipTicket, onRewardedCooldownSuccess, weaponAbilityButtonsPanel);
    }

    public void PlayWeaponAbilityButtonBounce(string weaponId) => weaponAbilityButtonsPanel.PlayBounce(weaponId);

    public bool TryGetWeaponAbilityButtonWorldPosition(string? weaponId, out Vector3 worldPosition)
    {
        // If the weapon has no button, the position is zero and the method returns false, so check
        // the result before using the position.
        worldPosition = weaponAbilityButtonsPanel.TryGetButtonRectTransform(weaponId, out var button) ? button.Position : Vector3.Zero;
        return button is not null;
    }

    public void PlayAbilityCastStartedSpawn()
    {
        // The animator comes from ApplySceneBindings; before that, or once it is destroyed, the
        // cast simply has no flash.
        if (_abilityCastStartedWorldAnimator.IsAlive()) _abilityCastStartedWorldAnimator.SetTrigger(s_abilityCastStartedSpawnTrigger);
    }

    public void PlayBaseDamageFlash() => baseDamageFlash.Play();

    public void ShowBossIntro() => bossIntroRoot?.SetActive(true);

    public void HideBossIntro() => bossIntroRoot?.SetActive(false);

    /// <summary>Puts a plain colour behind the battle, for videos that are cut out.</summary>
    public void SetOstrelGamesChromakeyVisible(bool isGreenVisible, bool isBlueVisible)
    {
        // The two flags are independent: both false removes the backdrops, and nothing here keeps
        // both from being on. Before ApplySceneBindings the objects are null and the call has no
        // effect.
        _ostrelGamesGreenChromakeyObject?.SetActive(isGreenVisible);
        _ostrelGamesBlueChromakeyObject?.SetActive(isBlueVisible);
    }

    public void SetOstrelGamesBattleUiVisible(bool isVisible)
    {
        // The group is made transparent rather than inactive, so what it holds goes on running.
        // Input has to be switched off too, or invisible buttons would still take presses.
        var ui = ostrelGamesBattleUiCanvasGroup;
        (ui.Alpha, ui.Interactable, ui.BlocksRaycasts) = (isVisible ? 1f : 0f, isVisible, isVisible);
    }

    protected override void OnWake()
    {
        base.OnWake();
        FindPartsOfHints();
        // Subscribed once for the HUD's life. The handlers look up _callbacks when pressed, so
        // waking before Bind is fine and a second Bind needs no new subscription.
        startBattleButton.Clicked += HandleStartBattleClicked;
        returnToMenuButton.Clicked += HandleReturnToMenuClicked;
        ownedPerksButton.Clicked += HandleOwnedPerksClicked;
        rerollShopButton.Clicked += HandleRerollClicked;
        adsRerollShopButton.Clicked += HandleAdsRerollClicked;
    }

    protected override void ValidateDependencies()
    {
        // Names the class and the object, such as "GameplayLoopHudView on 'Hud'", so that the
        // panels can tell which HUD they belong to.
        var owner = $"{nameof(GameplayLoopHudView)} on '{Name}'";
        weaponAbilityButtonsPanel.ValidateDependencies(owner);
        _adsAbilityButtonsPanel.ValidateDependencies(owner);
    }

    protected override void OnDestroy()
    {
        // The windows belong to the screen service and not to the HUD, so one that outlives it
        // would otherwise keep calling its handlers.
        UnbindWindows();
        _gameplayHint?.Kill();
        _waveNumberBounce?.Kill();
    }

    private void HandleReturnToMenuClicked() => _callbacks.OnReturnToMenuClicked?.Invoke();

    private void HandleOwnedPerksClicked() => _callbacks.OnOwnedPerksClicked?.Invoke();
}
