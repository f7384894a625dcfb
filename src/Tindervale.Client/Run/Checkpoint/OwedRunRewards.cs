namespace Tindervale.Client.Run.Checkpoint;

/// <summary>What the player has earned in a run but not received yet, because an animation or an ad comes first.</summary>
/// <param name="RaisedInstanceIds">Weapons that are to rise; one entry for each tier.</param>
public readonly record struct OwedRunRewards(int Coins, int Xp, IReadOnlyList<string>? RaisedInstanceIds);
