namespace Tindervale.Gameplay.Meta.BattlePass;

/// <summary>What earns experience for the battle pass.</summary>
public enum BattlePassXpSource
{
    PawnPromotion = 0,
    WaveCompleted = 1,
    RegularLevelWon = 2,
    DungeonLevelWon = 3,
    AutoGrindRewardsClaimed = 4,
    RewardedAdViewed = 5,
}

/// <summary>Gives the experience of a source, once the battle pass is open.</summary>
public interface IBattlePassXpAwards
{
    void Award(BattlePassXpSource source);
}
