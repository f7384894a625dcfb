/*
 * Puts the battle pass entry in the camp menu into one of three states by the number of levels
 * won: hidden, visible but locked, or open. Render takes the state from the config, and a click
 * passes the window's id to the subscriber, which does the opening.
 */
using Tindervale.Client.Menu.Camp;
using Tindervale.Engine.Services;
using Tindervale.Gameplay.Core.Localization;
using Tindervale.Gameplay.Meta.BattlePass;

namespace Tindervale.Client.Menu.BattlePass;

/// <summary>Leads to the battle pass.</summary>
public sealed class BattlePassButton : CampButton
{
    private const string BattlePassWindowId = "BattlePass";

    [Inject] private readonly BattlePassConfigSO _config = null!;

    /// <summary>Raised with the id of the window to open.</summary>
    public event Action<string>? WindowOpenRequested;

    /// <summary>
    /// While the pass is locked, the caption names the number of completed levels that opens it,
    /// taken from the config.
    /// </summary>
    protected override string Caption => IsOpen
        ? Translate(LocalizationKeys.Common.BATTLE_PASS, "Battle pass", "Боевой пропуск")
        : GameLocalization.WithParameters(GameLocalization.GetText(LocalizationKeys.Common.COMPLETE_LEVEL0), _config.OpenCompletedLevelCount);

    /// <param name="completedLevelCount">Levels of the main game that the player has won.</param>
    public void Render(int completedLevelCount, bool hasClaimableRewards = false)
    {
        var availability = _config.GetAvailability(completedLevelCount);
        Object.SetActive(availability != BattlePassAvailability.Hidden);
        // A hidden button is not updated at all. Any other state but Open is shown as locked.
        if (availability != BattlePassAvailability.Hidden) Show(availability == BattlePassAvailability.Open, hasClaimableRewards);
    }

    protected override void HandleClicked() => WindowOpenRequested?.Invoke(BattlePassWindowId);
}
