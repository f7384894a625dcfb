/*
 * Shows a quest reward with its picture, amount and state. The energy bar calls Initialize, which
 * draws the reward and applies a state; if that is Reached, a press raises ClaimRequested. A
 * milestone calls InitializeMilestoneVisual instead, which draws the reward the same way but
 * switches off the animator, the button and the energy text. Both go through ShowReward, which
 * looks up backgrounds in the dictionary filled when the item was built.
 */
using System.Numerics;
using Tindervale.Client.Core;
using Tindervale.Client.UI.Rewards;
using Tindervale.Client.UI.Widgets;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Motion;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Core;
using Tindervale.Gameplay.Meta.Rewards;

namespace Tindervale.Client.Menu.Quests;

/// <summary>
/// The numbers are used as the animator's parameter and as the index of a mode toggle, so a change
/// here has to be matched in the order of the toggles.
/// </summary>
public enum DailyQuestItemState
{
    Locked = 0,
    Reached = 1,
    Claimed = 2,
}

/// <summary>A quest's reward: claimable by a press on the energy bar, display-only inside a milestone.</summary>
public sealed partial class DailyQuestItem : SceneComponentBase
{
    private const string StateParameter = "State";

    private readonly Dictionary<string, Sprite?> _backSpritesByCurrecyType = [];
    private SizeImageAdapter _rewardAdapterIcon = null!;
    private Image _backIcon = null!;
    private Image _shadowBackIcon = null!;
    private TextLabel _rewardCountText = null!;
    private TextLabel _valueText = null!;
    private CompositeModeGameObjectToggle _modeToggle = null!;
    /// <summary>
    /// The pose of a reached reward. The template may replace it; other states are always posed at
    /// scale 1 without a turn.
    /// </summary>
    private Vector2 _activeScale = Vector2.One;
    private float _activeRotate;
    private Button _button = null!;
    private Animator _animator = null!;

    private int _rewardIndex;
    /// <summary>
    /// Null until Initialize runs. An item used just for a milestone keeps it null, so enabling it
    /// applies no state and a press raises nothing.
    /// </summary>
    private DailyQuestItemState? _state;

    /// <summary>Raised with the reward's index when a reached reward is pressed.</summary>
    public event Action<int>? ClaimRequested;

    /// <summary>Shows a reward for spent energy.</summary>
    public void Initialize(int rewardIndex, DailyQuestRewardConfigData reward, DailyQuestItemState state, IRewardVisuals rewardVisuals)
    {
        _rewardIndex = rewardIndex;
        // The parse result is not checked. If the parsed reward is null, ShowReward leaves the
        // icon without a sprite but still shows the background and the amount.
        RewardNamespaceIdParser.TryParse(reward.rewardType, reward.rewardAmount, out var parsed, out _);
        ShowReward(KeyOf(reward.rewardType), parsed, reward.rewardAmount, rewardVisuals);
        _valueText.Text = Amounts.Plain(reward.requiredEnergy);
        _state = state;
        ApplyState(state);
    }

    /// <summary>Shows the reward of a milestone, which has its own button.</summary>
    public void InitializeMilestoneVisual(Reward reward, IRewardVisuals rewardVisuals)
    {
        var isAnyToken = reward.Kind == RewardKind.Currency && reward.Id.Equals(RewardNamespaceIdParser.AnySquadTokenId, StringComparison.OrdinalIgnoreCase);
        // Only the key of the background is swapped for the token that fits any squad. The icon
        // and the amount still come from the reward itself.
        ShowReward(isAnyToken ? GameConstants.CurrencyIds.SquadTokenPhysical : reward.Id, reward, reward.Amount, rewardVisuals);
        _animator.Enabled = false;
        // The Locked mode shows neither glow nor check, since the milestone draws its own around
        // this item.
        _modeToggle.SetActive(true, (int)DailyQuestItemState.Locked);
        _valueText.Object.SetActive(false);
        _button.Object.SetActive(false);
        Pose(Vector2.One, 0f);
    }

    protected override void OnWake()
    {
        base.OnWake();
        // The button is moved to the end of its siblings so that it lies above the pictures and
        // receives the press.
        _button.Transform.SetLast();
        _button.Clicked += HandleClicked;
    }

    /// <summary>
    /// Applies the last known state again each time the item is enabled. Before Initialize there is
    /// none to apply.
    /// </summary>
    protected override void OnEnable()
    {
        if (_state is { } state) ApplyState(state);
    }

    /// <summary>The last word of a reward's short text, such as "soft".</summary>
    private static string KeyOf(string? rewardType)
    {
        // Takes what follows the last dot, so "a.b.soft" gives "soft". Text without a dot, or with
        // its last dot at the very end, such as "soft.", is returned whole after trimming, and
        // null becomes an empty key.
        var text = rewardType?.Trim() ?? "";
        var point = text.LastIndexOf('.');
        return point >= 0 && point < text.Length - 1 ? text[(point + 1)..] : text;
    }

    private void ShowReward(string key, Reward? reward, int amount, IRewardVisuals rewardVisuals)
    {
        // The lookup is case-sensitive, as the dictionary has the default comparer. An unknown key
        // gives null, which disables both images rather than drawing them without a sprite.
        var back = _backSpritesByCurrecyType.GetValueOrDefault(key);
        (_backIcon.Sprite, _backIcon.Enabled) = (back, back is not null);
        (_shadowBackIcon.Sprite, _shadowBackIcon.Enabled) = (back, back is not null);
        _rewardAdapterIcon.SetSprite(reward is null ? null : rewardVisuals.GetSpriteOrNull(reward));
        _rewardCountText.Text = Amounts.Times(amount);
    }

    private void ApplyState(DailyQuestItemState state)
    {
        var isReached = state == DailyQuestItemState.Reached;
        _animator.SetInt(StateParameter, (int)state);
        _modeToggle.SetActive(true, (int)state);
        _button.Interactable = isReached;
        if (isReached) Pose(_activeScale, _activeRotate);
        else Pose(Vector2.One, 0f);
    }

    private void Pose(Vector2 scale, float rotation) => (Transform.LocalScale, Transform.LocalRotation) = (scale, rotation);

    private void HandleClicked()
    {
        // A press does not change the state here. The item stays Reached, and can be pressed
        // again, until its owner renders it anew.
        if (_state == DailyQuestItemState.Reached) ClaimRequested?.Invoke(_rewardIndex);
    }
}
