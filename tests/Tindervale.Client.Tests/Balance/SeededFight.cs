using Tindervale.Client.Tests.Run.Loop;
using Tindervale.Engine.Core;
using Tindervale.Gameplay.Battle;
using Tindervale.Gameplay.Core;
using Tindervale.Gameplay.Meta.Collection;
using Tindervale.Gameplay.Save.Player;

namespace Tindervale.Client.Tests.Balance;

/// <summary>One fighter on cells of the road with a neighbour beside him.</summary>
/// <param name="BeforeRun">Changes what a run reads as it begins.</param>
/// <param name="InRun">Changes the run once its backpack is packed.</param>
internal sealed record Lineup(string WeaponId, int CardLevel, string NeighbourId, Action? BeforeRun = null, Action? InRun = null);

/// <summary>Fights the same waves with the same luck again and again in the whole game, to tell whether a change makes a difference.</summary>
internal sealed class SeededFight : IDisposable
{
    /// <summary>Has blocked cells, and neither level effects nor ads.</summary>
    private const int Level = 5;

    /// <summary>The fifth wave, which has a boss.</summary>
    private const int FirstWaveRow = 6;

    private const float Frame = 1f / 20f;

    /// <summary>
    /// Most changes show in the first of these. Abilities need the highest tier, statuses monsters that last, and counters
    /// several waves.
    /// </summary>
    private static readonly Bout[] s_bouts =
        [new(Tier: 2, Seconds: 9, HpFactor: 20), new(4, 20, 30), new(3, 60, 1), new(2, 120, 4), new(3, 150, 8)];

    private static readonly GridCoord s_origin = new(2, 2);

    private readonly Dictionary<(Lineup, Bout), int[]> _fought = [];
    private readonly DateTime _start;

    public SeededFight()
    {
        Player.EnterBattle();
        Player.Game.Resolve<BattleDebugSettings>().IgnoreBaseHpDamage = true;
        _start = Clock.UtcNow;
    }

    public Player Player { get; } = Player.AtLevel(Level);

    public void Dispose() => Player.Dispose();

    public bool Differ(Lineup one, Lineup other) => s_bouts.Any(bout =>
    {
        // Only one fight can run at a time. The second ends at the first difference.
        var frames = (int)(bout.Seconds / Frame);
        if (!_fought.TryGetValue((one, bout), out var first)) _fought[(one, bout)] = first = [.. Fight(one, bout).Take(frames)];
        return !Fight(other, bout).Take(frames).SequenceEqual(first);
    });

    /// <summary>Begins a run with the lineup and leaves it before its first wave.</summary>
    public void Prepare(Lineup lineup, int tier)
    {
        var collection = Player.Game.Resolve<CollectionsDomainService>();
        foreach (var weapon in Player.Host.WeaponDatabase!.weapons.Where(weapon => !weapon.hideInCollection))
        {
            collection.UnlockWeapon(weapon.weaponId);
            collection.TrySetWeaponLevel(weapon.weaponId, weapon.weaponId == lineup.WeaponId ? lineup.CardLevel : 0);
        }

        lineup.BeforeRun?.Invoke();

        // Combat takes its seed from the clock.
        Player.Game.SetWallClock(_start);
        EngineRandom.Seed(1);
        Player.Loop.RestartAtLevelIndex(Level - 1);
        Player.Battle.TryRestoreToWaveRowIndex(FirstWaveRow);
        Player.Battle.RunState.currentRequiredXp = int.MaxValue;
        foreach (var cell in Player.Backpack.BlockedCells.Take(2).ToList()) Player.Backpack.TryUnlockCell(cell);
        Pack(lineup, tier);
        lineup.InRun?.Invoke();
    }

    private void Pack(Lineup lineup, int tier)
    {
        var weapons = Player.Host.WeaponDatabase!;
        var fighter = weapons.FindWeaponDefinition(lineup.WeaponId)!.CreateBackpackItem(tier, "fighter");
        var neighbour = weapons.FindWeaponDefinition(lineup.NeighbourId)!.CreateBackpackItem(tier, "neighbour");
        var left = new GridCoord(s_origin.x - 1, s_origin.y);
        var below = new GridCoord(s_origin.x, s_origin.y - 1);
        if (!Player.Backpack.TryPlace(fighter, s_origin, out _)
            || !(Player.Backpack.TryPlace(neighbour, left, out _) || Player.Backpack.TryPlace(neighbour, below, out _)))
            throw new InvalidOperationException($"No room for {lineup.WeaponId} and {lineup.NeighbourId}.");
        Player.Loop.DebugController.RefreshDebugBackpackState();
    }

    /// <summary>A checksum for each frame, of all that a player could see happen.</summary>
    private IEnumerable<int> Fight(Lineup lineup, Bout bout)
    {
        Player.Game.Resolve<ProjectSaveState>().SetAdaptiveDifficultyState(bout.HpFactor, 0, 0, 0);
        Prepare(lineup, bout.Tier);
        var (host, battle) = (Player.Host, Player.Battle);
        var seen = new HashCode();
        battle.OnDamageApplied += hit => seen.Add(hit.ResolvedDamage.FinalDamage);
        host.ResetAllWeaponAbilityCooldowns();
        Player.Loop.DebugController.DebugResetRunCurrency();

        // The last wave is left out: a won level would change the player.
        while (battle.RunState.CurrentWave < battle.RunState.MaxWave)
        {
            if (battle.State == BattleState.Prep) host.StartBattle();
            Player.Game.Step(1, Frame);
            foreach (var ability in host.GetWeaponAbilityButtonUiStates().ToList())
            {
                if (ability.IsButtonEnabled && battle.RunState.AliveEnemies.Count > 0) host.TryManualCastWeaponAbility(ability.WeaponId);
                seen.Add(ability.NextReadyCooldownRemaining);
            }

            foreach (var enemy in battle.RunState.AliveEnemies)
                seen.Add((enemy.CurrentHp, enemy.PathDistance, enemy.SlowCharges, enemy.PoisonCharges, enemy.CorrosionCharges, enemy.ElectrifiedCharges));
            seen.Add((host.SpawnedWorldEffectService!.Runtimes.Count, Player.Backpack.BlockedCells.Count));
            if (battle.State == BattleState.Battle) seen.Add((battle.RunState.RunCurrency, battle.RunState.currentXp));
            yield return seen.ToHashCode();
        }
    }

    private readonly record struct Bout(int Tier, int Seconds, float HpFactor);
}
