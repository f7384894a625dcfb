/*
 * Maps each kind of player action to a fixed amount of experience and passes it to the battle pass
 * service, which stores it, requests a save and notifies listeners. Actions made while the pass is
 * hidden or in preview earn nothing and are not credited later.
 */
using Tindervale.Gameplay.Save.Player;

namespace Tindervale.Gameplay.Meta.BattlePass;

/// <summary>Turns what the player does into experience for the pass, from the level on at which the pass is open.</summary>
public sealed class BattlePassXpAwardService : IBattlePassXpAwards
{
    private readonly BattlePassService _battlePassService;
    private readonly BattlePassConfigSO _config;
    private readonly ProjectSaveState _projectSaveState;

    public BattlePassXpAwardService(BattlePassService battlePassService, BattlePassConfigSO config, ProjectSaveState projectSaveState)
    {
        ArgumentNullException.ThrowIfNull(battlePassService);
        ArgumentNullException.ThrowIfNull(config);
        ArgumentNullException.ThrowIfNull(projectSaveState);
        _battlePassService = battlePassService;
        _config = config;
        _projectSaveState = projectSaveState;
    }

    /// <summary>
    /// A new source needs its own case here, or awarding it throws once the pass is open.
    /// </summary>
    public static int GetXp(BattlePassXpSource source) => source switch
    {
        BattlePassXpSource.PawnPromotion => 35,
        BattlePassXpSource.WaveCompleted => 5,
        BattlePassXpSource.RegularLevelWon => 20,
        BattlePassXpSource.DungeonLevelWon => 25,
        BattlePassXpSource.AutoGrindRewardsClaimed => 10,
        BattlePassXpSource.RewardedAdViewed => 10,
        _ => throw new ArgumentOutOfRangeException(nameof(source), source, null),
    };

    public void Award(BattlePassXpSource source)
    {
        // The amount is looked up only after this check, so an unknown source goes unnoticed until
        // then.
        if (_config.GetAvailability(_projectSaveState.CurrentLevelIndex) == BattlePassAvailability.Open)
            _battlePassService.AddXp(GetXp(source));
    }
}
