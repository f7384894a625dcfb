/*
 * Shows the reward of one wave as locked, reached or claimed, and reacts to taps. Initialize binds
 * the reward and its state, picks the icon and the slot colour, and calls ApplyState, which sets
 * the animators, check, shade, marker and text colour. A tap raises ClaimRequested for a reached
 * wave or starts a short label hint for a locked one. The item does not change its own state:
 * after a claim, its owner has to call Initialize again.
 */
using System.Globalization;
using Tindervale.Client.Core;
using Tindervale.Client.UI.Rewards;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Motion;
using Tindervale.Engine.Objects;
using Tindervale.Engine.Tasks;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Core.Visuals;
using Tindervale.Gameplay.Meta.Rewards;

namespace Tindervale.Client.Menu.Camp;

/// <summary>What a wave of the level brings. A tap claims it, or lifts the label if the wave is still to be beaten.</summary>
public sealed partial class WaveRewardItem : SceneComponentBase
{
    private const double LockedHintDurationSeconds = 3.5;

    /// <summary>
    /// These names must match the parameters that Build declares on the two animator controllers.
    /// </summary>
    private static readonly int s_state = Animator.Id("State");
    private static readonly int s_up = Animator.Id("Up");

    /// <summary>The label's colour, keyed by whether the reward is claimed.</summary>
    private Dictionary<bool, Color> _textColors = [];

    /// <summary>The slot's two backgrounds: silver, then gold.</summary>
    private Sprite?[] _buttonPreviewSprites = [];

    private Button _button = null!;
    private Image _buttonPreviewImage = null!;
    private Image _shadowButtonPreviewImage = null!;
    private Animator _mainAnimator = null!;
    private Animator _lableAnimator = null!;
    private SizeImageAdapter _previewRewardImageAdapter = null!;
    private SceneObject _check = null!;
    private SceneObject _marker = null!;
    private TextLabel _waveNumberText = null!;
    private TextLabel _vaweText = null!;

    private WaveRewardConfigData? _reward;
    private WaveRewardItemState _state;
    private bool _isLastItem;
    private readonly Routine _hint = new();

    public event Action<WaveRewardConfigData>? ClaimRequested;

    public RectTransform RewardFlightSource => (RectTransform)_button.Transform;

    private Sprite? SilverView => _buttonPreviewSprites.FirstOrDefault();

    /// <summary>
    /// Falls back to silver when there is no second sprite, and is null only if silver is missing
    /// too.
    /// </summary>
    private Sprite? GoldView => _buttonPreviewSprites.ElementAtOrDefault(1) ?? SilverView;

    public void Initialize(
        WaveRewardConfigData? reward, int waveNumber, WaveRewardItemState state, bool isLastItem, RewardVisualService? rewardVisualService)
    {
        (_reward, _state, _isLastItem) = (reward, state, isLastItem);
        _waveNumberText.Text = waveNumber.ToString(CultureInfo.InvariantCulture);
        // Without a service or a matching sprite the adapter is left alone, so an item that is
        // used again keeps its earlier icon.
        if (rewardVisualService is not null && FindSprite(rewardVisualService) is { } sprite) _previewRewardImageAdapter.SetSprite(sprite);
        _buttonPreviewImage.Sprite = _shadowButtonPreviewImage.Sprite = HasGoldRewardType(reward) ? GoldView : SilverView;
        ApplyState();
    }

    /// <summary>
    /// Compares by reference, so another reward object with equal contents does not count as the
    /// same. An item without a reward is bound to null.
    /// </summary>
    public bool IsBoundTo(WaveRewardConfigData? reward) => ReferenceEquals(_reward, reward);

    protected override void OnWake()
    {
        base.OnWake();
        _button.Clicked += HandleClicked;
    }

    protected override void OnEnable()
    {
        // Puts the visuals back in line with the state, including a label left up by a hint that
        // OnDisable cancelled. It is skipped as long as no reward is bound.
        if (_reward is not null) ApplyState();
    }

    protected override void OnDisable() => _hint.Cancel();

    protected override void ValidateDependencies()
    {
        RequireNotNull(_textColors, nameof(_textColors));
        Require(_buttonPreviewSprites is { Length: >= 2 }, "_buttonPreviewSprites must contain Silver and Gold sprites.");
    }

    /// <summary>
    /// One weapon unlock or premium reward among several is enough for gold. Only the kind is read,
    /// so the amount of 1 just satisfies the parser. A null reward or a null list gives false.
    /// </summary>
    private static bool HasGoldRewardType(WaveRewardConfigData? reward) =>
        reward?.rewardType?.Any(static text => RewardNamespaceIdParser.TryParse(text, 1, out var parsed, out _)
            && parsed.Kind is RewardKind.WeaponUnlock or RewardKind.Premium) == true;

    /// <summary>The icon of the first reward in the row that has one.</summary>
    private SpriteResizerData? FindSprite(RewardVisualService visuals)
    {
        // Types and amounts are paired by index, so the shorter array sets the limit: 3 types with
        // 2 amounts check 2 pairs. If either is missing the limit is 0, and the loop body can rely
        // on _reward not being null.
        for (var i = 0; i < Math.Min(_reward?.rewardType?.Length ?? 0, _reward?.rewardAmount?.Length ?? 0); i++)
        {
            if (RewardNamespaceIdParser.TryParse(_reward!.rewardType[i], _reward.rewardAmount[i], out var reward, out _)
                && visuals.TryGetSpriteData(reward.Kind, reward.Id, out var sprite)) return sprite;
        }

        return null;
    }

    private void ApplyState()
    {
        var isClaimed = _state == WaveRewardItemState.Claimed;
        _mainAnimator.SetInt(s_state, (int)_state);
        _check.SetActive(isClaimed);
        _shadowButtonPreviewImage.Object.SetActive(isClaimed);
        _marker.SetActive(_state == WaveRewardItemState.Reached);
        _lableAnimator.Object.SetActive(true);
        // The last item keeps its label raised all the time; the others raise it only for the
        // hint.
        _lableAnimator.SetBool(s_up, _isLastItem);
        _waveNumberText.Color = _vaweText.Color = _textColors.TryGetValue(isClaimed, out var color) ? color : Color.White;
    }

    private void HandleClicked()
    {
        // A claimed item ignores taps, and so does a reached one without a reward.
        if (_state == WaveRewardItemState.Reached && _reward is not null) ClaimRequested?.Invoke(_reward);
        else if (_state == WaveRewardItemState.Locked) PlayLockedHintAsync().Forget(this);
    }

    private async Task PlayLockedHintAsync()
    {
        var token = _hint.Begin();
        _lableAnimator.SetBool(s_up, true);
        // The label goes down only if the delay ran its full 3.5 seconds; a cancelled hint leaves
        // it as it is. It returns to _isLastItem, not to false, so the last item's label stays up.
        if (!await Frames.DelayReal(LockedHintDurationSeconds, token).Quietly()) _lableAnimator.SetBool(s_up, _isLastItem);
    }
}
