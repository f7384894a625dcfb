/*
 * Follows the cast of a weapon ability through release, activation, finish, active time and
 * cooldown, and checks why casts are refused. Create builds a stage with one weapon, "W" with
 * runtime id "w", and writes the four cast events into a shared list, so that their order can be
 * compared. The tests then play the part of the animation: they report release, finish or end with
 * the cast's token, and move time on with Tick. Tokens count from 1, and a report with another
 * token is turned down.
 */
using Tindervale.Gameplay.Combat;
using Tindervale.Gameplay.Combat.Abilities;
using Tindervale.Gameplay.Core.Weapons;
using Xunit;
using static Tindervale.Gameplay.Tests.Combat.TestWeapons;

namespace Tindervale.Gameplay.Tests.Combat.Abilities;

public sealed class AbilityCastTests
{
    private readonly List<string> _told = [];

    [Fact]
    public void A_cast_goes_from_release_over_its_end_to_the_cooldown()
    {
        var stage = Create(ability =>
        {
            (ability.cooldown, ability.duration) = (12f, 3f);
            (ability.animation.usesReleaseEvent, ability.animation.usesFinishEvent) = (true, true);
        });
        var weapon = stage.Roster.Get("w");
        var state = weapon.ActiveAbility.State;
        Assert.True(Cast(stage));
        Assert.Equal((true, true, false), (state.IsCasting, state.IsNormalAttackLocked, weapon.CanAttack));
        // Token 9 belongs to no running cast and is refused. Token 1 is accepted once, so a
        // repeated event cannot activate the ability twice.
        Assert.False(stage.Abilities.HandleAbilityReleaseEvent("w", 9, stage.Roster));
        Assert.True(stage.Abilities.HandleAbilityReleaseEvent("w", 1, stage.Roster));
        Assert.False(stage.Abilities.HandleAbilityReleaseEvent("w", 1, stage.Roster));
        stage.Abilities.Tick(1f, stage.Roster.Runtimes);
        Assert.True(stage.Abilities.HandleAbilityFinishEvent("w", 1, stage.Roster));
        // Finishing gives normal attacks back while the effect is still active. ActiveUntil counts
        // down: 3 seconds of duration less the 1 that has passed leaves 2.
        Assert.Equal((false, true, 2f, false), (state.IsCasting, state.IsActive, state.ActiveUntil, state.IsNormalAttackLocked));
        stage.Abilities.Tick(2f, stage.Roster.Runtimes);
        Assert.Equal(["w started 1", "w activated 1", "w finished 1", "w over 1"], _told);

        var button = Assert.Single(stage.Abilities.GetButtonUiStates(true));
        // Three of the 12 seconds have passed since the cast, which leaves 9 and fills the button
        // by 3 / 12 = 0.25. The active time is part of the cooldown and does not delay it.
        Assert.Equal(
            ("W", 0, 1, 9f, 0.25f, false),
            (button.WeaponId, button.ReadyCharges, button.TotalMaxLevelInstances, button.NextReadyCooldownRemaining,
                button.CooldownFillNormalized, button.IsButtonEnabled));
        // With false the button shows no fill, and further down it stays disabled even though the
        // cooldown has run out.
        Assert.Equal(0f, stage.Abilities.GetButtonUiStates(false)[0].CooldownFillNormalized);
        stage.Abilities.Tick(9f, stage.Roster.Runtimes);
        Assert.True(stage.Abilities.GetButtonUiStates(true)[0].IsButtonEnabled);
        Assert.False(stage.Abilities.GetButtonUiStates(false)[0].IsButtonEnabled);
    }

    [Theory]
    [InlineData(false, new[] { "w started 1", "w activated 1", "w finished 1" })]
    [InlineData(true, new[] { "w started 1", "w activated 1" })]
    public void An_animation_that_ends_without_a_word_does_not_silence_the_weapon(bool isFinishedByEffect, string[] expected)
    {
        var stage = Create(ability => (ability.animation.usesReleaseEvent, ability.animation.usesFinishEvent) = (true, true));
        Cast(stage);
        // If the animation ends before its release event came, the ability is activated now. With
        // false the cast is finished too and the lock goes. With true the lock stays, because the
        // effect has to finish the cast itself.
        Assert.True(stage.Abilities.HandleAbilityAnimationEnded("w", 1, stage.Roster, isFinishedByEffect));
        Assert.False(stage.Abilities.HandleAbilityAnimationEnded("w", 1, stage.Roster, isFinishedByEffect));
        Assert.Equal(expected, _told);
        Assert.Equal(isFinishedByEffect, stage.Roster.Get("w").IsNormalAttackLockedByAbility);
    }

    [Fact]
    public void A_cast_is_refused_with_its_reason()
    {
        var stage = Create(ability => ability.cooldown = 5f);
        var weapon = stage.Roster.Get("w");
        // Only a blank id is reported as an unknown type here. The lower-case "w" does not match
        // "W", which counts as having no ready instance.
        Assert.Equal(WeaponAbilityCastFailureReason.WeaponTypeNotFound, Refusal(" "));
        Assert.Equal(WeaponAbilityCastFailureReason.NoReadyInstance, Refusal("w"));
        // A weapon waiting for its shot event is busy although its cooldown is over, and the log
        // message must show both facts for the instance, not just the general reason passed in.
        weapon.FireState = WeaponFireState.WaitingForShotEvent;
        Assert.Equal(WeaponAbilityCastFailureReason.RuntimeBusy, InstanceRefusal());
        Assert.Contains(
            "castReason=RuntimeBusy, isReady=True, cooldownRemaining=0.00",
            WeaponAbilityCastDebugLogBuilder.BuildManualCastRejectedMessage(
                "W", WeaponAbilityCastFailureReason.NoReadyInstance, null, stage.Battle, stage.Abilities, stage.Roster.Runtimes));
        weapon.FireState = WeaponFireState.Idle;
        Assert.True(Cast(stage));
        // Both cooldowns run after a cast, and the global one is reported first. Half a second
        // later it is over, and the personal one with 4.5 seconds left becomes visible.
        Assert.Equal(WeaponAbilityCastFailureReason.GlobalCooldownActive, InstanceRefusal());
        stage.Abilities.Tick(0.5f, stage.Roster.Runtimes);
        Assert.Equal(WeaponAbilityCastFailureReason.PersonalCooldownActive, InstanceRefusal());
        // The padded lower-case id still reaches the weapon here, and taking 9 seconds from 4.5
        // simply makes it ready.
        Assert.True(stage.Abilities.TryReduceCooldownForWeaponId(stage.Roster.Runtimes, " w ", 9f));
        Assert.Equal(WeaponAbilityCastFailureReason.None, InstanceRefusal());

        WeaponAbilityCastFailureReason Refusal(string id)
        {
            stage.Abilities.CanCastWeaponType(stage.Battle, stage.Roster, id, out var reason);
            return reason;
        }

        WeaponAbilityCastFailureReason InstanceRefusal()
        {
            stage.Abilities.CanCastInstance(stage.Battle, weapon, out var reason);
            return reason;
        }
    }

    [Fact]
    public void A_free_cast_knows_no_cooldown_and_no_tier()
    {
        var stage = Create(ability => ability.cooldown = 5f, tier: 1);
        var weapon = stage.Roster.Get("w");
        Assert.False(Cast(stage));
        // The ordinary cast is refused at tier 1, but a mastery cast passes over the tier and
        // starts neither the personal nor the global cooldown.
        Assert.True(stage.Abilities.TryCastMasteryInstanceWithoutCooldown(stage.Battle, stage.Roster, weapon, out _));
        Assert.Equal((0f, 0f), (weapon.ActiveAbility.State.CooldownRemaining, stage.Abilities.State.GlobalCooldownRemaining));
        Assert.Empty(stage.Abilities.GetButtonUiStates(true));
        stage.Abilities.Tick(0.1f, stage.Roster.Runtimes);
        stage.Abilities.CanCastInstance(stage.Battle, weapon, out var reason);
        // The free cast opens nothing for later: the ordinary way is still closed to this tier,
        // and there is no button for it.
        Assert.Equal(WeaponAbilityCastFailureReason.AbilityUnavailable, reason);
    }

    [Fact]
    public void A_listener_that_fails_does_not_leave_the_cast_open()
    {
        var stage = Create(_ => { });
        // Added after the recorder from Create, so "activated" is noted before this one throws.
        // Without a release event the activation happens inside Cast, which is why the exception
        // comes out there.
        stage.Abilities.OnAbilityActivated += (_, _) => throw new InvalidOperationException("broken");
        Assert.Throws<InvalidOperationException>(() => Cast(stage));
        // The cast is closed and its finish told even though the exception goes on to the caller.
        // Otherwise the weapon would stay locked.
        Assert.Equal(["w started 1", "w activated 1", "w finished 1"], _told);
        Assert.False(stage.Roster.Get("w").ActiveAbility.State.IsCasting);
    }

    [Fact]
    public void A_new_battle_forgets_the_cast_but_not_its_cooldown()
    {
        var stage = Create(ability => (ability.cooldown, ability.animation.usesReleaseEvent) = (5f, true));
        Cast(stage);
        stage.Abilities.ResetForPrep(stage.Roster.Runtimes);
        var state = stage.Roster.Get("w").ActiveAbility.State;
        Assert.Equal((false, false, 5f), (state.IsCasting, state.IsReady, state.CooldownRemaining));
        // The reset made the old token worthless, so a late animation event from the previous
        // battle cannot activate anything. No finish is told for the forgotten cast either.
        Assert.False(stage.Abilities.HandleAbilityReleaseEvent("w", 1, stage.Roster));
        Assert.Equal(["w started 1"], _told);
    }

    private static bool Cast(CombatStage stage) =>
        stage.Abilities.TryCastRandomReadyOfWeaponType(stage.Battle, stage.Roster, "W", out _, out _);

    /// <summary>
    /// The change is applied before the stage is built. Tier 4 is the default because the ordinary
    /// cast refuses tier 1.
    /// </summary>
    private CombatStage Create(Action<WeaponActiveAbilityData> change, int tier = 4)
    {
        var ability = new WeaponActiveAbilityData { kind = WeaponActiveAbilityKind.Custom };
        change(ability);
        var stage = CombatStage.WithStandingEnemies(
            [Define("W", change: weapon => weapon.activeAbility = ability)], 1, [Place("W", tier: tier)]);
        stage.Abilities.OnAbilityCastStarted += (weapon, token) => _told.Add($"{weapon.RuntimeId} started {token}");
        stage.Abilities.OnAbilityActivated += (weapon, token) => _told.Add($"{weapon.RuntimeId} activated {token}");
        stage.Abilities.OnAbilityActiveEnded += (weapon, token) => _told.Add($"{weapon.RuntimeId} over {token}");
        stage.Abilities.OnAbilityCastFinished += (weapon, token) => _told.Add($"{weapon.RuntimeId} finished {token}");
        return stage;
    }
}
