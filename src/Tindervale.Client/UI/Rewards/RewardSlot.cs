/*
 * Shows rewards or prices in small slots: RewardSlot fills a picture, an amount and a button for
 * one reward, and UIRewardSlotButtonView joins two slots and a label in one button. SetRewards
 * first shows as many slots as there are rewards and then fills them, whereupon a slot may still
 * hide itself if its reward is empty. Clicks reach a single handler, which SetClickHandler
 * replaces.
 */
using Tindervale.Client.Core;
using Tindervale.Client.UI.Widgets;
using Tindervale.Engine.Core;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Meta.Rewards;

namespace Tindervale.Client.UI.Rewards;

/// <summary>One reward with its amount.</summary>
public sealed class RewardSlot : SceneComponentBase
{
    internal Button _button = null!;
    internal SizeImageAdapter _sizeImageAdapter = null!;
    internal TextLabel _countText = null!;

    public Button Button => _button;

    public SizeImageAdapter RewardPreview => _sizeImageAdapter;

    public TextLabel CountText => _countText;

    /// <summary>Hides the slot if there is nothing to show.</summary>
    public void SetReward(Reward? reward, IRewardVisuals? rewardVisuals, bool isInteractable)
    {
        // A slot needs an amount above zero and an id that is not blank. Otherwise it is only
        // hidden, and its old picture and amount stay in it.
        var isShown = reward is { Amount: > 0 } && !string.IsNullOrWhiteSpace(reward.Id);
        SetVisible(isShown);
        if (!isShown) return;
        if (_countText.IsAlive()) _countText.Text = Amounts.Plain(reward!.Amount);
        if (_sizeImageAdapter.IsAlive()) _sizeImageAdapter.SetSprite(rewardVisuals?.GetSpriteOrNull(reward!));
        SetInteractable(isInteractable);
    }

    public void SetInteractable(bool isInteractable)
    {
        if (_button.IsAlive()) _button.Interactable = isInteractable;
    }

    public void SetVisible(bool isVisible) => Object.SetActive(isVisible);
}

/// <summary>A button that shows up to two rewards, or prices.</summary>
public sealed class UIRewardSlotButtonView : UIButtonBaseView
{
    private readonly RewardSlot _rewardSlot1 = null!;
    private readonly RewardSlot _rewardSlot2 = null!;
    private TextLabel? _labelText;

    /// <summary>The colours of what the player can pay and of what he cannot.</summary>
    private readonly Dictionary<bool, Color> _textColorByHasEnough = [];

    private Action? _clickHandler;

    public TextLabel? LabelText => _labelText;

    public RewardSlot RewardSlot1 => _rewardSlot1;

    public RewardSlot RewardSlot2 => _rewardSlot2;

    public void SetText(string? text)
    {
        // The label is looked up on first use, and again if the one found before is gone. Inactive
        // labels count too.
        if (!_labelText.IsAlive()) _labelText = Object.Find<TextLabel>(inactive: true);
        if (_labelText.IsAlive()) _labelText.Text = text;
    }

    public void SetRewardCount(int count)
    {
        // One reward shows the first slot, two or more show both. Rewards after the second are not
        // displayed.
        _rewardSlot1?.SetVisible(count > 0);
        _rewardSlot2?.SetVisible(count > 1);
    }

    public void SetRewards(
        IReadOnlyList<Reward?>? rewards, IRewardVisuals? rewardVisuals, bool isInteractable, IReadOnlyList<bool>? hasEnough = null)
    {
        // Has to run before the slots are filled: afterwards it would show a slot again that had
        // hidden itself for an empty reward.
        SetRewardCount(rewards?.Count ?? 0);
        SetReward(_rewardSlot1, 0);
        SetReward(_rewardSlot2, 1);

        void SetReward(RewardSlot? slot, int index)
        {
            // With rewards null the comparison with Count is false, so null needs its own check.
            if (!slot.IsAlive() || index >= rewards?.Count || rewards is null) return;
            slot.SetReward(rewards[index], rewardVisuals, isInteractable);
            // hasEnough may be missing or shorter than the rewards. A slot without a value keeps
            // its colour.
            if (index < hasEnough?.Count && slot.CountText.IsAlive()) slot.CountText.Color = ColorOf(hasEnough[index]);
        }
    }

    /// <summary>What a click does from now on.</summary>
    public void SetClickHandler(Action? handler)
    {
        _clickHandler = handler;
        // Removing first keeps HandleClicked subscribed at most once, however often the handler
        // changes. A null handler leaves it unsubscribed.
        _button.Clicked -= HandleClicked;
        if (handler is not null) _button.Clicked += HandleClicked;
    }

    /// <summary>
    /// Falls back to white for enough and red for too little if the dictionary has no colour.
    /// </summary>
    private Color ColorOf(bool hasEnough) =>
        _textColorByHasEnough.TryGetValue(hasEnough, out var color) ? color : hasEnough ? Color.White : new Color(1f, 0f, 0f);

    private void HandleClicked() => _clickHandler?.Invoke();
}
