/*
 * Shows one level of the battle pass and forwards what the player does with its rewards. Render
 * stores the level and compares it with the player's, then asks the service for the state of each
 * track and hands it to that track's cell. OnWake subscribes to the cells once, and their claims
 * go out with the level stored last, so a row can be rendered again for another level.
 */
using System.Globalization;
using Tindervale.Client.Core;
using Tindervale.Client.UI.Rewards;
using Tindervale.Engine.Core;
using Tindervale.Engine.Objects;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Meta.BattlePass;
using Tindervale.Gameplay.Meta.Rewards;

namespace Tindervale.Client.Menu.BattlePass;

/// <summary>One level of the pass: its place on the way, and its reward on each track.</summary>
public sealed partial class BattlePassLineView : SceneComponentBase
{
    private const int TrackCount = 3;

    private BattlePassWrapperView[] _rewardViews = [];
    private SceneObject _greenLineBefore = null!;
    private SceneObject _greenLevelContainer = null!;
    private SceneObject _greenLineAfter = null!;
    private TextLabel _levelText = null!;
    private SceneObject _fade = null!;

    /// <summary>
    /// The level last rendered. The claim handlers read it when the click comes, not when they are
    /// subscribed.
    /// </summary>
    private int _level;

    public event Action<int, BattlePassTrack>? RewardClaimRequested;

    /// <summary>Raised with a weapon's id when the player asks for its details.</summary>
    public event Action<string>? PawnInfoRequested;

    public void Render(BattlePassLevelConfigData levelConfig, BattlePassService battlePassService, IRewardVisuals rewardVisualService)
    {
        _level = levelConfig.Level;
        _levelText.Text = _level.ToString(CultureInfo.InvariantCulture);
        var reached = battlePassService.Progress.Level;
        // With the player at level 5, row 4 has both halves of the line lit, row 5 has its upper
        // half and badge lit, and row 6 has nothing lit and is faded.
        _greenLineBefore.SetActive(reached >= _level);
        _greenLevelContainer.SetActive(reached >= _level);
        _greenLineAfter.SetActive(reached > _level);
        _fade.SetActive(reached < _level);
        for (var i = 0; i < TrackCount; i++)
        {
            var track = (BattlePassTrack)i;
            var hasReward = levelConfig.TryGetReward(track, out var authored);
            // Stays null where the track has no reward at this level. The cell is also told
            // hasReward, which says whether the config lists one.
            Reward? reward = null;
            if (hasReward) RewardNamespaceIdParser.TryParse(authored!.RewardType, authored.RewardAmount, out reward, out _);
            _rewardViews[i].Render(
                _level, track, hasReward, reward, battlePassService.IsTrackUnlocked(track), battlePassService.IsRewardClaimed(_level, track),
                battlePassService.IsRewardClaimable(_level, track), rewardVisualService);
        }
    }

    protected override void OnWake()
    {
        base.OnWake();
        for (var i = 0; i < TrackCount; i++)
        {
            // Declared inside the loop so that each handler captures its own track. Capturing i
            // would give all of them its final value, 3.
            var track = (BattlePassTrack)i;
            _rewardViews[i].ClaimRequested += () => RewardClaimRequested?.Invoke(_level, track);
            _rewardViews[i].PawnInfoRequested += weaponId => PawnInfoRequested?.Invoke(weaponId);
        }
    }

    protected override void ValidateDependencies()
    {
        // The pattern also rejects null, so the loop below can index the array without a further
        // check.
        if (_rewardViews is not { Length: TrackCount })
            throw new UnassignedFieldException($"{nameof(_rewardViews)} must contain Free, Plus and Elite views.");
        for (var i = 0; i < TrackCount; i++) RequireAssigned(_rewardViews[i], $"{nameof(_rewardViews)}[{i}]");
    }
}
