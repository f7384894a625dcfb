/*
 * Holds the camp's controls, draws the values it is given and passes clicks on, leaving decisions
 * to its listeners. Build fills the fields, then OnStart subscribes to the child buttons and
 * forwards their clicks through PlayRequested, WindowOpenRequested and OfferOpenRequested.
 * MainMenuPresenter listens to these events and answers with calls to the render methods. The wave
 * and daily bars are exposed as properties, so the presenter works with them directly.
 */
using System.Diagnostics.CodeAnalysis;
using Tindervale.Client.Menu.BattlePass;
using Tindervale.Client.Menu.Quests;
using Tindervale.Client.Menu.Shell;
using Tindervale.Client.UI.Widgets;
using Tindervale.Client.UI.Windows;
using Tindervale.Engine.Core;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Services;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Core.Levels;
using Tindervale.Gameplay.Services.Device;

namespace Tindervale.Client.Menu.Camp;

/// <summary>The camp, from which every battle begins. It shows the next level and has a way to everything else.</summary>
public sealed partial class MainMenuView : BaseWindow, IMainMenuView
{
    private Button _playButton = null!;
    private TextLabel _requireEnergyText = null!;
    private readonly Color _enoughEnergyTextColor = Color.White;
    private readonly Color _notEnoughEnergyTextColor = Palette.TooDear;
    private WaveRewardsBar _waveRewardsBar = null!;
    private List<OfferButton> _offerButtons = [];

    private DailyQuestBar _dailyQuestBar = null!;
    private QuestMenuButton _dailyQuestButton = null!;
    private BattlePassButton _battlePassButton = null!;
    private DungeonButtonUi _dungeonButton = null!;
    private AutoGrindButtonUi _autoGrindButton = null!;

    [Inject]
    private readonly LevelDatabaseSO _levelDatabase = null!;

    public event Action? PlayRequested;

    /// <summary>Raised with the id of the window to open.</summary>
    public event Action<string>? WindowOpenRequested;

    /// <summary>Raised with the id of the offer to open.</summary>
    public event Action<string>? OfferOpenRequested;

    public LevelDatabaseSO LevelDatabase => _levelDatabase;

    public WaveRewardsBar WaveRewardsBar => _waveRewardsBar;

    /// <summary>The rewards for the energy that the player spends in a day.</summary>
    public DailyQuestBar DailyQuestBar => _dailyQuestBar;

    public BattlePassButton BattlePassButton => _battlePassButton;

    public void RenderRequiredEnergy(int requiredEnergyAmount, bool hasEnoughEnergy)
    {
        // The invariant format keeps the number the same in every device culture.
        _requireEnergyText.Text = FormattableString.Invariant($"{requiredEnergyAmount}");
        // Only the colour tells that energy is short. The play button stays clickable, so whoever
        // handles PlayRequested has to deal with a lack of energy: a cost of 5 without enough
        // energy shows "5" in the TooDear colour and still raises the event.
        _requireEnergyText.Color = hasEnoughEnergy ? _enoughEnergyTextColor : _notEnoughEnergyTextColor;
    }

    /// <summary>
    /// The button itself decides from these values whether it is hidden, locked or open.
    /// </summary>
    public void RenderQuestButtons(int playerDay, bool isBeginnerEventAvailable, bool hasDailyClaimableQuests) =>
        _dailyQuestButton.Render(playerDay, isBeginnerEventAvailable, hasDailyClaimableQuests);

    /// <summary>Rewards of a battle come out of the chapter's picture.</summary>
    public bool TryGetRewardFlightSource([NotNullWhen(true)] out RectTransform? source)
    {
        // There is no source before a chapter has been drawn, while its picture is inactive, or
        // once it has been destroyed. Callers must check the result before they start a flight.
        source = _currentChapterRoot is { Object.ActiveInHierarchy: true } shown && shown.IsAlive() ? shown : null;
        return source is not null;
    }

    public void LogError(string message) => Log.Error(message, this);

    protected override void OnStart()
    {
        // The auto grind button is missing from these subscriptions because Build gives it an
        // OpenPopupButton, which carries the popup's id itself.
        _playButton.Clicked += HandlePlayClicked;
        _dungeonButton.WindowOpenRequested += HandleWindowOpenRequested;
        _battlePassButton.WindowOpenRequested += HandleWindowOpenRequested;
        _dailyQuestButton.WindowOpenRequested += HandleWindowOpenRequested;
        foreach (var offer in _offerButtons) offer.Clicked += HandleOfferClicked;
    }

    protected override void ValidateDependencies()
    {
        // Only the lists themselves are checked. Empty entries in the two chapter arrays pass and
        // are logged when that chapter is drawn.
        RequireNotNull(_chapterPrefabs, nameof(_chapterPrefabs));
        RequireNotNull(_backgroundSprites, nameof(_backgroundSprites));
        RequireNotNull(_offerButtons, nameof(_offerButtons));
    }

    private void HandlePlayClicked()
    {
        GameHaptics.Play(HapticType.Error);
        PlayRequested?.Invoke();
    }

    private void HandleWindowOpenRequested(string windowId) => WindowOpenRequested?.Invoke(windowId);

    private void HandleOfferClicked(string offerId) => OfferOpenRequested?.Invoke(offerId);
}
