/*
 * Plays short battles on a stage and compares a fighter's effective stats before, during and after
 * the events that could upset them. Most tests pack weapons, start a wave with FightDummy, trigger
 * a cast, a stun or the end of the wave, and run frames until the result can be read. The wait
 * limits bound each step.
 */
using Tindervale.Engine.Objects;
using Tindervale.Gameplay.Battle;
using Tindervale.Gameplay.Combat;
using Tindervale.Gameplay.Core.Weapons;
using Tindervale.Gameplay.Meta.Collection;
using Xunit;

namespace Tindervale.Client.Tests.Run;

/// <summary>What a fighter gets from the others must follow every cast, stun and summons of the real game.</summary>
public sealed class BannersInBattleTests
{
    [Theory]
    [InlineData("Marine")]
    [InlineData("Firefighter")]
    [InlineData("GreenSnake")]
    public void A_fighter_keeps_his_banner_during_and_after_a_cast(string weaponId)
    {
        using var stage = new RunStage(("DamageFlag", 3, 1, 1), (weaponId, 4, 2, 1));
        var fighter = stage.Weapon(weaponId);
        // Taken before the fight, with the banner already acting, and used below as the value that
        // must not change.
        var damage = fighter.EffectiveStats.damage;
        // Without this, a banner that gives nothing would pass the test.
        Assert.True(damage > fighter.BaseStats.damage);
        FightDummy(stage);

        stage.Host.QueueManualCastWeaponAbility(weaponId);
        stage.Game.RunUntil(() => fighter.ActiveAbility.State.IsCasting, 3);
        // Stops at the first frame with another damage as well, so that a short lapse during the
        // cast reaches the assertion below.
        stage.Game.RunUntil(() => !fighter.ActiveAbility.State.IsCasting || fighter.EffectiveStats.damage != damage, 15);

        Assert.Equal(damage, fighter.EffectiveStats.damage);
    }

    [Fact]
    public void Coils_beside_a_banner_have_its_bonus_from_their_first_shot()
    {
        // Whichever free cells they take, some touch a banner.
        using var stage = new RunStage(
            ("Engineer", 4, 0, 0), ("DamageFlag", 3, 3, 1), ("DamageFlag", 3, 1, 3), ("DamageFlag", 3, 4, 3), ("DamageFlag", 3, 5, 0));
        FightDummy(stage);
        // Waits for the first coil that is ready to shoot, the earliest moment at which a missing
        // bonus would matter.
        stage.Game.RunUntil(() => Coils(stage).Any(static coil => coil.CanAttack), 5);

        Assert.Contains(Coils(stage), static coil => coil.EffectiveStats.damage > coil.BaseStats.damage);
    }

    /// <summary>
    /// With 0 the cast comes right after the start of the fight, with 180 the fight has gone on for
    /// that many frames before it.
    /// </summary>
    [Theory]
    [InlineData(0)]
    [InlineData(180)]
    public void Every_coil_joins_the_overdrive_and_leaves_it(int framesBeforeCast)
    {
        using var stage = new RunStage();
        // Done on the empty stage, so that the engineer is packed with his level already set.
        SetLevel(stage, "Engineer", 15);
        stage.Pack(("Engineer", 4, 0, 0));
        var overdrive = stage.Weapon("Engineer").ActiveAbility;
        FightDummy(stage);
        stage.Game.Step(framesBeforeCast);

        Assert.True(stage.Host.TryManualCastWeaponAbility("Engineer"));
        stage.Game.RunUntil(() => overdrive.State.IsActive && Coils(stage).All(static coil => coil.CanAttack), 5);
        // The overdrive must have brought coils beyond the usual number, so that the next check
        // covers the newcomers too.
        Assert.True(Coils(stage).Count > stage.Weapon("Engineer").BattleSummonCount);
        Assert.All(Coils(stage), coil => Assert.Equal(overdrive.TargetCount, coil.TemporaryTargetCountOverride));

        stage.Game.RunUntil(() => !overdrive.State.IsActive, 20);
        // An override of 0 is the state after the overdrive. Coils is asked anew, so this looks at
        // those present now.
        Assert.All(Coils(stage), static coil => Assert.Equal(0, coil.TemporaryTargetCountOverride));
    }

    [Theory]
    [InlineData("DamageFlag", "time")]
    [InlineData("Marine", "time")]
    [InlineData("DamageFlag", "lifted")]
    [InlineData("DamageFlag", "wave end")]
    public void A_banner_works_again_however_a_stun_ends(string stunnedId, string ending)
    {
        using var stage = new RunStage(("DamageFlag", 3, 1, 1), ("Marine", 1, 2, 1));
        var (marine, stunned, roster) = (stage.Weapon("Marine"), stage.Weapon(stunnedId), stage.Host.WeaponRuntimeService!);
        var damage = marine.EffectiveStats.damage;
        FightDummy(stage);
        roster.ApplyStun(stunned, 1f);
        // Holds whichever of the two is stunned, and proves that there is a loss to recover from.
        Assert.True(marine.EffectiveStats.damage < damage);

        // A stun of zero length replaces the running one. For "time" neither branch applies, and
        // the second of stun runs out within the limit of 2.
        if (ending == "lifted") roster.ApplyStun(stunned, 0f);
        if (ending == "wave end") stage.Battle.DebugFinishWave();
        stage.Game.RunUntil(() => !stunned.IsStunned, 2);

        Assert.Equal(damage, marine.EffectiveStats.damage);
    }

    [Fact]
    public void A_banner_that_reached_everybody_when_the_wave_ended_does_not_in_the_shop()
    {
        using var stage = new RunStage(("DamageFlag", 4, 0, 0), ("Marine", 1, 3, 3));
        var damage = stage.Weapon("Marine").EffectiveStats.damage;
        FightDummy(stage);
        stage.Host.TryManualCastWeaponAbility("DamageFlag");
        // Shows that the cast has reached the marine, who stands away from the banner. Otherwise
        // the last assertion would prove nothing.
        stage.Game.RunUntil(() => stage.Weapon("Marine").EffectiveStats.damage > damage, 3);

        stage.Battle.DebugFinishWave();
        stage.Game.RunUntil(() => stage.Battle.State == BattleState.Prep, 5);
        // One more frame after the change to Prep, for what is only updated in the next one.
        stage.Game.Step(1);

        Assert.Equal(damage, stage.Weapon("Marine").EffectiveStats.damage);
    }

    [Theory]
    [InlineData("DamageFlag")]
    [InlineData("SpeedFlag")]
    [InlineData("Mine")]
    public void What_an_ability_shows_over_the_backpack_goes_with_the_wave(string weaponId)
    {
        using var stage = new RunStage((weaponId, 4, 1, 1));
        FightDummy(stage);
        stage.Host.TryManualCastWeaponAbility(weaponId);
        // The effect has to appear first, or its absence at the end would mean nothing.
        stage.Game.RunUntil(IsShown, 3);

        stage.Battle.DebugFinishWave();
        stage.Game.RunUntil(() => stage.Battle.State == BattleState.Prep, 5);
        stage.Game.Step(1);
        Assert.False(IsShown());

        bool IsShown() => stage.Game.Find<Transform>("effects/rally-" + weaponId) is not null;
    }

    [Fact]
    public void No_number_of_charges_brings_an_android_below_his_shortest_interval()
    {
        using var stage = new RunStage(("Android", 1, 1, 1));
        var android = stage.Weapon("Android");

        // 1000 charges are meant to push the interval far under the limit, so the result must be
        // the limit itself.
        Assert.Equal(android.BaseStats.minFinalAttackInterval, stage.Host.WeaponRuntimeService!.ResolveAttackInterval(android, 1000));
    }

    [Fact]
    public void The_engineer_s_window_tells_the_damage_that_his_coils_deal()
    {
        using var stage = new RunStage();
        SetLevel(stage, "Engineer", 24);
        stage.Pack(("Engineer", 1, 0, 0));
        FightDummy(stage);
        stage.Game.RunUntil(() => Coils(stage).Any(static coil => coil.CanAttack), 5);

        var engineer = stage.Host.WeaponDatabase!.FindWeaponDefinition("Engineer")!;
        // Tier 1 and level 24 repeat what was packed above. Change them together, or the window
        // and the battle describe different engineers.
        var tier = new WeaponUpgradeModifierApplier().BuildTierData(engineer, engineer.GetTierData(1), 24);
        new WeaponPopupStatValueResolver().TryResolveBaseStatValue(
            stage.Host.WeaponDatabase, engineer, tier, WeaponStatType.BattleSummonTotalDamage, out var shown);

        // Base stats, not effective ones, since the window knows nothing of bonuses gained in the
        // fight.
        Assert.Equal(Coils(stage).Sum(static coil => coil.BaseStats.damage), shown);
    }

    /// <summary>
    /// Builds a new list on each call, so coils that were summoned in the meantime are included.
    /// </summary>
    private static List<WeaponRuntime> Coils(RunStage stage) => [.. stage.Weapons.Where(static weapon => weapon.IsTemporaryBattleWeapon)];

    private static void SetLevel(RunStage stage, string weaponId, int level)
    {
        var collection = stage.Game.Resolve<CollectionsDomainService>();
        collection.UnlockWeapon(weaponId);
        Assert.True(collection.TrySetWeaponLevel(weaponId, level));
        // Comes after the level is set, so that the run begins with the new level in the
        // collection.
        stage.Host.WeaponRuntimeService!.WeaponMasteryRunContext!.BeginRun();
    }

    /// <summary>Starts a wave of one monster that neither walks nor dies.</summary>
    private static void FightDummy(RunStage stage)
    {
        // Must be set before the battle starts, so that the spawned monster is the one that
        // counts.
        stage.Game.Resolve<BattleDebugSettings>().CustomWaveEnabled = true;
        stage.Host.StartBattle();
        stage.Battle.DebugSpawnMob();
        stage.Game.Step(1);
    }
}
