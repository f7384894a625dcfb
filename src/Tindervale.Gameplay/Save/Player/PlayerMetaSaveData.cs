using Tindervale.Gameplay.Meta.BattlePass;
using Tindervale.Gameplay.Meta.Quests;

namespace Tindervale.Gameplay.Save.Player;

/// <summary>
/// What the player owns and has reached outside of runs. One record lives as long as the process; it and its parts are
/// always valid, so nobody repairs them before use.
/// </summary>
public sealed class PlayerMetaSaveData
{
    public const int CurrentSchemaVersion = 1;

    public int SchemaVersion { get; private set; } = CurrentSchemaVersion;
    public WalletStateData Wallet { get; } = new();
    public CollectionsStateData Collections { get; } = new();
    public AccountStateData AccountState { get; } = new();
    public ActivityProgressStateData ActivityProgress { get; } = new();
    public DungeonProgressStateData DungeonProgress { get; } = new();
    public TalentProgressStateData Talents { get; } = new();
    public BattlePassStateData BattlePass { get; } = new();
    public QuestStateData Quests { get; } = new();

    public void ApplySchemaVersion(int version) => SchemaVersion = Math.Max(1, version);
}
