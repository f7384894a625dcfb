/*
 * Checks the rules that ProjectSaveState keeps for levels, weapon markers, shop guarantees,
 * rewards, tutorials and adaptive difficulty, and two helpers that work on it: the rating prompt
 * policy and the base health service. Setters correct or ignore bad input instead of throwing, so
 * tests pass it in and read back what was kept. Some state depends on the order of calls: shop
 * guarantees belong to the level current at registration, and difficulty depends on the wins and
 * losses counted so far.
 */
using Tindervale.Gameplay.Meta.Rewards;
using Tindervale.Gameplay.Save.Player;
using Xunit;

namespace Tindervale.Gameplay.Tests.Save.Player;

public sealed class ProjectSaveStateTests
{
    private readonly ProjectSaveState _state = new();

    [Fact]
    public void Numbers_stay_within_what_they_may_be()
    {
        _state.CurrentLevelIndex = -5;
        _state.PerkChoiceRerollAdsRemainingUses = -3;
        // Null is a value of its own here and must not be turned into 0, unlike the negative count
        // above. NaN becomes 0.
        _state.PerkChoiceClaimAllAdsRemainingUses = null;
        _state.SelectedBattleTimeScale = float.NaN;

        Assert.Equal((0, 0, null, 0f), (_state.CurrentLevelIndex, _state.PerkChoiceRerollAdsRemainingUses,
            _state.PerkChoiceClaimAllAdsRemainingUses, _state.SelectedBattleTimeScale));
    }

    [Fact]
    public void The_first_weapon_is_marked_as_new_only_until_the_next_load()
    {
        // A new state already hides the marker of TheBoy, and the id is compared with its case.
        Assert.True(_state.IsWeaponMarkerHidden("TheBoy"));
        Assert.False(_state.IsWeaponMarkerHidden("theboy"));
        _state.SetWeaponMarkerHidden("TheBoy", false);
        Assert.False(_state.IsWeaponMarkerHidden("TheBoy"));

        _state.ReplaceHiddenWeaponMarkers(["Sniper", " ", "Sniper"]);
        // TheBoy was shown again and is not in the new list, yet replacing the list puts it back
        // in front. The blank and the repeated id are dropped.
        Assert.Equal(["TheBoy", "Sniper"], _state.HiddenWeaponMarkerIds);
    }

    [Fact]
    public void Newly_unlocked_weapons_are_sure_to_come_in_the_current_level()
    {
        _state.CurrentLevelIndex = 3;
        _state.RegisterNewWeaponShopGuarantee(" Sniper ");
        // This is the same weapon as above once trimmed and compared without case, so the first
        // spelling stays alone.
        _state.RegisterNewWeaponShopGuarantee("SNIPER");
        _state.RegisterNewWeaponShopGuarantee("Shotgun");
        Assert.Equal(["Sniper", "Shotgun"], _state.NewWeaponShopWeaponIds);
        Assert.True(_state.IsNewWeaponShopGuaranteeWeapon(3, "sniper"));
        Assert.False(_state.HasNewWeaponShopGuaranteeForLevel(4));

        _state.CurrentLevelIndex = 4;
        // Registering in another level starts a new list, and Sniper and Shotgun are dropped with
        // level 3.
        _state.RegisterNewWeaponShopGuarantee("Mine");
        Assert.Equal(["Mine"], _state.NewWeaponShopWeaponIds);
        // A list with nothing but blanks clears the guarantee, and the target level becomes -1
        // instead of the given 2.
        _state.ReplaceNewWeaponShopGuarantee(2, ["", " "]);
        Assert.Equal((-1, 0), (_state.NewWeaponShopTargetLevelIndex, _state.NewWeaponShopWeaponIds.Count));
    }

    [Fact]
    public void Checkpoints_are_kept_for_this_level_and_for_rewards_that_wait_in_the_last()
    {
        foreach (var level in new[] { 3, 4, 5, 6 }) _state.SetLevelRewardCheckpointState(level, 1, LevelRewardCheckpointState.Open);

        // Level 5 is the current one, and 4 stays because its reward is still open. Level 3 is too
        // old and 6 lies ahead, so both go.
        Assert.True(_state.PruneLevelRewardCheckpointProgress(5));
        Assert.Equal([4, 5], _state.LevelRewardCheckpointProgress.Select(level => level.LevelIndex));
        _state.SetLevelRewardCheckpointState(4, 1, LevelRewardCheckpointState.Claimed);
        // Once claimed, level 4 has no reason to stay. The result tells whether anything was
        // removed, so the same call then returns false.
        Assert.True(_state.PruneLevelRewardCheckpointProgress(5));
        Assert.False(_state.PruneLevelRewardCheckpointProgress(5));
        Assert.Equal(LevelRewardCheckpointState.Open, _state.GetLevelRewardCheckpointState(5, 1));
    }

    [Fact]
    public void Levels_without_wave_rewards_are_not_kept()
    {
        // Level 0 is taken as level 1, which is why the state is found there. Wave 0 is not stored
        // at all, or the list could not be empty at the end.
        _state.SetWaveRewardState(0, 2, WaveRewardProgressState.Open);
        _state.SetWaveRewardState(1, 0, WaveRewardProgressState.Open);
        Assert.Equal(WaveRewardProgressState.Open, _state.GetWaveRewardState(1, 2));

        // Locked is what a missing entry means, so setting it removes the entry and, with the last
        // one, the level.
        _state.SetWaveRewardState(1, 2, WaveRewardProgressState.Locked);
        Assert.Empty(_state.WaveRewardProgress);
    }

    [Fact]
    public void Tutorial_steps_and_repaired_levels_are_kept_once()
    {
        _state.SetMetaTutorialStepCompleted("shop", "open", true);
        _state.SetMetaTutorialStepCompleted("shop", "open", true);
        _state.SetMetaTutorialStepCompleted("shop", " ", true);
        Assert.Single(_state.CompletedMetaTutorialSteps);
        Assert.True(_state.IsMetaTutorialStepCompleted("shop", "open"));

        // The numbers are kept sorted and without repeats, and 0 is no valid level number.
        foreach (var level in new[] { 7, 2, 7, 0 }) _state.SetBaseHpRestoreRewardedUsedForLevel(level, true);
        Assert.Equal([2, 7], _state.BaseHpRestoreRewardedUsedLevelNumbers);
    }

    [Fact]
    public void Enemies_grow_with_wins_and_shrink_with_losses()
    {
        // With the built-in values one win adds 0.05, but only the second loss takes 0.05 away: 1,
        // 1.05, 1.1, then 1.1 and 1.05.
        _state.ApplyAdaptiveDifficultyWin();
        _state.ApplyAdaptiveDifficultyWin();
        Assert.Equal(1.1f, _state.AdaptiveDifficultyHpMultiplier, 5);
        _state.ApplyAdaptiveDifficultyLoss();
        Assert.Equal(1.1f, _state.AdaptiveDifficultyHpMultiplier, 5);
        _state.ApplyAdaptiveDifficultyLoss();
        Assert.Equal(1.05f, _state.AdaptiveDifficultyHpMultiplier, 5);

        // One loss is already counted, so the next one takes effect. 0.82 minus 0.05 would be
        // 0.77, but the multiplier stops at 0.8.
        _state.SetAdaptiveDifficultyState(0.82f, 0, 1, 0);
        _state.ApplyAdaptiveDifficultyLoss();
        Assert.Equal(0.8f, _state.AdaptiveDifficultyHpMultiplier);
        foreach (var step in new[] { 0f, -1f, float.NaN, float.PositiveInfinity }) _state.ApplyAdaptiveDifficultyMetaUpgrade(step);
        Assert.Equal(0.8f, _state.AdaptiveDifficultyHpMultiplier);
    }

    [Fact]
    public void A_row_of_wins_raises_more_each_time_up_to_a_limit()
    {
        // The last three values are the win that starts the streak bonus, the step for each win
        // and the cap. The third win raises by 0.05 + 0.02 = 0.07 and the fourth by 0.09; the
        // fifth would reach 0.11 and is held at 0.1.
        var config = new AdaptiveDifficultyConfig(1, 2, 0.05f, 0.05f, 2, 0.3f, 0f, 0f, 3, 0.02f, 0.1f);
        var raises = new List<float>();
        for (var i = 0; i < 6; i++)
        {
            var before = _state.AdaptiveDifficultyHpMultiplier;
            _state.ApplyAdaptiveDifficultyWin(config);
            // Rounding removes the float error of the subtraction, so that the raises can be
            // compared exactly.
            raises.Add(MathF.Round(_state.AdaptiveDifficultyHpMultiplier - before, 4));
        }

        Assert.Equal([0.05f, 0.05f, 0.07f, 0.09f, 0.1f, 0.1f], raises);
    }

    /// <summary>
    /// The level index starts at 0, so 6 is level seven. The last two cases lie one tick before the
    /// delay ends and exactly at its end, where asking is allowed again.
    /// </summary>
    [Theory]
    [InlineData(5, 0, false, false)]
    [InlineData(6, 0, false, true)]
    [InlineData(6, 0, true, false)]
    [InlineData(6, RateUsPromptPolicy.RetryDelayTicks - 1, false, false)]
    [InlineData(6, RateUsPromptPolicy.RetryDelayTicks, false, true)]
    public void Players_are_asked_to_rate_from_level_seven_and_again_after_two_days(int level, long sinceAsked, bool isCompleted, bool canShow)
    {
        const long Asked = 1000;
        _state.CurrentLevelIndex = level;
        _state.RateUsCompleted = isCompleted;
        // With 0 the next prompt stays unset, which stands for a player who was never asked.
        if (sinceAsked > 0) _state.RateUsNextPromptUtcTicks = RateUsPromptPolicy.CalculateNextPromptUtcTicks(Asked);

        Assert.Equal(canShow, RateUsPromptPolicy.CanShowAfterBattle(_state, Asked + sinceAsked));
        // Close to the largest tick value the sum stays at long.MaxValue; wrapping round would put
        // the next prompt in the past.
        Assert.Equal(long.MaxValue, RateUsPromptPolicy.CalculateNextPromptUtcTicks(long.MaxValue - 5));
    }

    [Fact]
    public void The_bonus_to_the_base_is_saved_when_it_changes()
    {
        var saves = 0;
        // The callback stands in for writing the save, so the counter shows how often the service
        // asked for it.
        var service = new BaseHpMetaProgressService(new BaseHpMetaProgressPreferenceStorage(_state, () => saves++));

        Assert.Equal(100f, service.LoadStartingBaseHp());
        Assert.Equal(125f, service.AddBonusStartingBaseHp(25));
        // Adding 0 returns the same health and must not save again.
        Assert.Equal(125f, service.AddBonusStartingBaseHp(0));
        Assert.Equal(1, saves);
        // A negative bonus counts as none, so the base health of 100 is the lowest start.
        Assert.Equal(100f, service.SaveBonusStartingBaseHp(-10));
    }
}
