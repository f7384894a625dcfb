/*
 * Decides what can be claimed and carries out the claims. A finished quest is marked claimed and
 * its points go to State; those points are then measured against milestone thresholds, and a
 * milestone's reward goes through _rewardService before the milestone is marked. The public
 * methods have their program resolved before config or state is looked up, while the private
 * IsComplete and Claim expect it resolved. NotifyChanged follows a successful claim.
 */
using System.Diagnostics.CodeAnalysis;
using Tindervale.Engine.Core;
using Tindervale.Gameplay.Meta.Rewards;

namespace Tindervale.Gameplay.Meta.Quests;

// Finished quests give activity points, and these open the rewards of the milestones.
public sealed partial class QuestController
{
    private const string AnySquadTokenReward = "currency." + RewardNamespaceIdParser.AnySquadTokenId;

    public bool CanClaimQuest(QuestProgramType program, int questId)
    {
        // Comes before Resolve and the progress check, so that both work on the state it leaves.
        EnsureCurrentDailyState();
        program = Resolve(program);
        return _config.TryGetQuest(program, questId, out var quest) && IsActive(quest, UnlockedBeginnerDay) && IsComplete(program, quest);
    }

    public bool HasClaimableQuests(QuestProgramType program) => GetCompleteQuests(program).Any();

    public bool ClaimQuest(QuestProgramType program, int questId)
    {
        if (!CanClaimQuest(program, questId) || !_config.TryGetQuest(Resolve(program), questId, out var quest)) return false;
        Claim(Resolve(program), [quest]);
        return true;
    }

    /// <summary>Claims every finished quest and returns how many there were.</summary>
    public int ClaimAllCompleted(QuestProgramType program)
    {
        // Copied to a list before the claim: the query is lazy and tests Claimed, so counted
        // afterwards it would no longer find the claimed quests.
        List<QuestConfigData> complete = [.. GetCompleteQuests(program)];
        if (complete.Count > 0) Claim(Resolve(program), complete);
        return complete.Count;
    }

    public bool CanClaimMilestone(QuestProgramType program, int milestoneId)
    {
        // The points first: they may be those of a day that has just ended.
        var points = GetActivityPoints(program);
        program = Resolve(program);
        // Outside the event even reached thresholds cannot be claimed.
        if (program == QuestProgramType.Beginner && !IsBeginnerEventAvailable) return false;
        return _config.TryGetMilestone(program, milestoneId, out var milestone)
            && points >= milestone.Threshold
            && !State.IsMilestoneClaimed(program, milestoneId);
    }

    public bool ClaimMilestone(QuestProgramType program, int milestoneId) => TryClaimMilestone(program, milestoneId, out _);

    /// <summary>Grants a milestone's reward. Returns false and leaves it unclaimed if nothing could be granted.</summary>
    public bool TryClaimMilestone(QuestProgramType program, int milestoneId, out IReadOnlyList<Reward> appliedRewards)
    {
        appliedRewards = [];
        // The reward is fetched after the check, since fetching may draw and save a token.
        if (!CanClaimMilestone(program, milestoneId) || !TryGetMilestoneReward(program, milestoneId, out var reward)) return false;
        var applied = _rewardService.Apply([reward], RewardSource.Quest).AppliedRewards;
        // Marked after granting, so that a grant with nothing applied leaves the milestone open
        // for another try.
        if (applied.Count == 0 || !State.TryMarkMilestoneClaimed(Resolve(program), milestoneId)) return false;
        appliedRewards = RewardListUtility.Collapse(applied);
        NotifyChanged();
        return true;
    }

    /// <summary>Claims all that can be claimed on one track; equal rewards come added up.</summary>
    public IReadOnlyList<Reward> ClaimAllAvailableMilestones(QuestProgramType program)
    {
        EnsureCurrentDailyState();
        program = Resolve(program);
        var milestoneIds = new List<int>();
        var rewards = new List<Reward>();
        foreach (var milestone in MilestonesOf(program))
        {
            // One that cannot be given must not hold up the others, nor count as claimed with them.
            if (!CanClaimMilestone(program, milestone.Id)
                || !TryGetMilestoneReward(program, milestone.Id, out var reward)
                || !_rewardService.CanApply([reward])) continue;
            milestoneIds.Add(milestone.Id);
            rewards.Add(reward);
        }

        if (rewards.Count == 0) return [];
        // Merged before granting: thresholds 80 and 100 of the default daily track, 10 and 25 of
        // currency.hard, go out as one reward of 35.
        var applied = _rewardService.Apply(RewardListUtility.Collapse(rewards), RewardSource.Quest).AppliedRewards;
        if (applied.Count == 0) return [];
        // After merging, a granted reward no longer tells which milestone it came from, so all
        // collected ids are marked together.
        foreach (var milestoneId in milestoneIds) State.TryMarkMilestoneClaimed(program, milestoneId);
        NotifyChanged();
        return RewardListUtility.Collapse(applied);
    }

    /// <summary>Gets a milestone's reward. "Any squad token" is drawn on the first call and stays the same for the day.</summary>
    public bool TryGetMilestoneReward(QuestProgramType program, int milestoneId, [NotNullWhen(true)] out Reward? reward)
    {
        reward = null;
        program = Resolve(program);
        if (!_config.TryGetMilestone(program, milestoneId, out var milestone)) return false;
        if (!RewardNamespaceIdParser.TryParse(milestone.RewardType, milestone.RewardAmount, out reward, out var error))
        {
            Log.Error($"Quest milestone reward is invalid. id={milestoneId}. {error}");
            return false;
        }

        // The parsed reward is replaced for this one program; on other tracks the same text keeps
        // what the parser made of it.
        if (program == QuestProgramType.DailyRewarded && milestone.RewardType.Equals(AnySquadTokenReward, StringComparison.OrdinalIgnoreCase))
            reward = new Reward(RewardKind.Currency, ResolveSquadToken(program, milestoneId), milestone.RewardAmount);
        return true;
    }

    private IEnumerable<QuestConfigData> GetCompleteQuests(QuestProgramType program)
    {
        var active = GetActiveQuests(program);
        program = Resolve(program);
        return active.Where(quest => IsComplete(program, quest));
    }

    /// <summary>
    /// A missing progress record counts as not complete, as does a claimed one. With a target of
    /// 50, progress 49 fails and 50 passes.
    /// </summary>
    private bool IsComplete(QuestProgramType program, QuestConfigData quest) =>
        State.FindProgress(program, quest.Id) is { Claimed: false } progress && progress.Progress >= quest.TargetValue;

    /// <summary>
    /// Each quest must have a progress record, which IsComplete has made sure of; without one the
    /// call below throws.
    /// </summary>
    private void Claim(QuestProgramType program, IReadOnlyList<QuestConfigData> complete)
    {
        var points = 0;
        foreach (var quest in complete)
        {
            if (State.FindProgress(program, quest.Id)!.TryClaim()) points = Numbers.AddSaturated(points, quest.ActivityPoints);
        }

        // One addition and one notification for the batch: three quests of 15 points add 45 at
        // once.
        State.AddActivityPoints(program, points);
        NotifyChanged();
    }

    private string ResolveSquadToken(QuestProgramType program, int milestoneId)
    {
        var tokens = RewardService.AnySquadTokenCurrencyIds;
        var token = State.GetResolvedMilestoneReward(program, milestoneId);
        // A stored token is kept while the list still has it; otherwise a new one is drawn and
        // replaces it.
        if (tokens.Contains(token)) return token;
        token = tokens[EngineRandom.Range(0, tokens.Count)];
        State.SetResolvedMilestoneReward(program, milestoneId, token);
        // Saved at once, because the draw can happen while a reward is merely looked up, with no
        // claim to follow.
        _saveAction?.Invoke();
        return token;
    }
}
