/*
 * Shows one stat of a weapon and can hold a new value back until an animation reveals it. SetData
 * shows its data at once and drops what was pending, while PrepareLevelUpData stores the new data
 * and leaves the old value on screen. PlayLevelUpAnimation then fires the animator's trigger, and
 * the relay's callbacks first swap in the value and then finish through SetData. The row listens
 * to the relay only between OnEnable and OnDisable.
 */
using Tindervale.Client.Core;
using Tindervale.Client.UI.Widgets;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Motion;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Meta.WeaponInfo;

namespace Tindervale.Client.Hud.WeaponInfo;

/// <summary>A row with one stat of a weapon and its change at the next level or another tier.</summary>
public sealed partial class WeaponInfoPopupParameterRowView : SceneComponentBase
{
    private const string LevelUpTrigger = "LevelUp";

    // Marks in the animation of a new level.
    private const int ApplyValueCallbackId = 1;
    private const int CompleteValueCallbackId = 2;

    private Image? _iconImage;
    private TextLabel? _labelText;
    private TextLabel _valueText = null!;
    private TextLabel _nextLevelDeltaText = null!;
    private Animator _animator = null!;
    private AnimationEventRelay _animationEventRelay = null!;
    private readonly Color _levelUpValueColor = Color.FromHex("#3F9A2E");

    private Color? _defaultValueColor;
    private WeaponInfoPopupStatDisplayData? _currentData;
    private WeaponInfoPopupStatDisplayData? _pendingData;

    /// <summary>A new value waits for the animation.</summary>
    public bool HasPendingValueChange => _pendingData is not null && _currentData is not null && _pendingData.Value != _currentData.Value;

    public void SetData(WeaponInfoPopupStatDisplayData? data)
    {
        (_currentData, _pendingData) = (data, null);
        ShowName(data);
        ShowValue(data?.Value, isNew: false);
        ShowDelta(data is { HasNextLevelDelta: true } ? data.NextLevelDeltaValue : null);
    }

    /// <summary>Keeps the old value until <see cref="PlayLevelUpAnimation"/>.</summary>
    public void PrepareLevelUpData(WeaponInfoPopupStatDisplayData? data)
    {
        _pendingData = data;
        // Name and icon change at once, since only the value is animated. If the value stays the
        // same, say "12" to "12", or the row had no data before, there is nothing to play and
        // SetData shows the rest immediately.
        if (HasPendingValueChange) ShowName(data);
        else SetData(data);
    }

    public void PlayLevelUpAnimation()
    {
        if (!HasPendingValueChange) return;
        _animator.ResetTrigger(LevelUpTrigger);
        _animator.SetTrigger(LevelUpTrigger);
    }

    protected override void OnEnable() => _animationEventRelay.OnCallbackInvoked += HandleAnimationCallback;

    protected override void OnDisable() => _animationEventRelay.OnCallbackInvoked -= HandleAnimationCallback;

    private void HandleAnimationCallback(int callbackId)
    {
        // SetData clears _pendingData at the complete mark, so a callback that comes later does
        // nothing.
        if (_pendingData is not { } data) return;
        if (callbackId == ApplyValueCallbackId)
        {
            // The delta on screen belonged to the old value. The one for the new level appears
            // with SetData at the complete mark.
            ShowDelta(null);
            ShowValue(data.Value, isNew: true);
        }
        else if (callbackId == CompleteValueCallbackId) SetData(data);
    }

    private void ShowName(WeaponInfoPopupStatDisplayData? data)
    {
        _iconImage?.Show(data?.IconSprite);
        if (_labelText is not null) _labelText.Text = data?.DisplayName;
    }

    private void ShowValue(string? value, bool isNew)
    {
        // Remembers the label's own colour before the first recolouring, so that SetData can
        // return to it after a level-up.
        _defaultValueColor ??= _valueText.Color;
        _valueText.Text = value;
        _valueText.Color = isNew ? _levelUpValueColor : _defaultValueColor.Value;
    }

    private void ShowDelta(string? delta)
    {
        _nextLevelDeltaText.Text = delta;
        _nextLevelDeltaText.Color = _levelUpValueColor;
        _nextLevelDeltaText.Object.SetActive(!string.IsNullOrWhiteSpace(delta));
    }
}
