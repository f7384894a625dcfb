/*
 * A camp button that is hidden, locked or open depending on the quest program and the player's
 * day. Render asks the quest config for the availability and passes the result to the base button,
 * whose caption then names either the opening day or the quests. A click on the daily button
 * raises WindowOpenRequested, which MainMenuView forwards to its presenter.
 */
using Tindervale.Engine.Services;
using Tindervale.Gameplay.Core.Localization;
using Tindervale.Gameplay.Meta.Quests;

namespace Tindervale.Client.Menu.Camp;

/// <summary>Leads to the quests of one program.</summary>
public sealed class QuestMenuButton : CampButton
{
    /// <summary>
    /// MainMenuPresenter matches this same string to name the click in analytics, so change both
    /// together.
    /// </summary>
    private const string DailyWindowId = "DailyQuestsPopup";

    public QuestProgramType program;

    [Inject]
    private readonly QuestConfigSO _config = null!;

    /// <summary>Raised with the id of the window to open.</summary>
    public event Action<string>? WindowOpenRequested;

    public QuestProgramType Program => program;

    protected override string Caption
    {
        get
        {
            // While locked, the caption tells when to come back: with an opening day of 3, the 3
            // fills the text's placeholder.
            if (!IsOpen)
            {
                // Quests begin with a day, not with a level.
                var opensOn = GameLocalization.GetText(LocalizationKeys.Common.OPENS_ON_DAY_0);
                return GameLocalization.WithParameters(opensOn, _config.DailyButtonOpenDay);
            }

            return program == QuestProgramType.Beginner
                ? Translate(LocalizationKeys.Quests.SEVEN_DAYS_QUEST_TITLE, "7 Days Quest", "7 дней заданий")
                : Translate(LocalizationKeys.Common.QUESTS, "Quests", "Квесты");
        }
    }

    /// <param name="playerDay">The player's game day, from 1.</param>
    public void Render(int playerDay, bool isBeginnerEventAvailable, bool hasClaimableQuests)
    {
        var availability = _config.GetButtonAvailability(program, playerDay, isBeginnerEventAvailable);
        Object.SetActive(availability != QuestButtonAvailability.Hidden);
        // A hidden button is only switched off. Its caption and marker keep their old values until
        // a later Render finds it locked or open.
        if (availability != QuestButtonAvailability.Hidden) Show(availability == QuestButtonAvailability.Open, hasClaimableQuests);
    }

    protected override void HandleClicked()
    {
        if (program != QuestProgramType.Beginner) WindowOpenRequested?.Invoke(DailyWindowId);
    }
}
