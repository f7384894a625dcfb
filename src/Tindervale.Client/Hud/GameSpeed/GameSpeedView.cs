using Tindervale.Client.Core;
using Tindervale.Engine.Core;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Objects;
using Tindervale.Engine.Tasks;
using Tindervale.Engine.UI;

namespace Tindervale.Client.Hud.GameSpeed;

/// <summary>The button that shows and changes the battle's speed.</summary>
public sealed class GameSpeedView : SceneComponentBase
{
    /// <summary>The level at which the button loses its lock.</summary>
    public const int UnlockLevelNumber = 3;

    private const float SHOW_TIME = 3f;

    internal Button _button = null!;
    internal TextLabel _text = null!;
    internal SceneObject _lockImageGo = null!;

    /// <summary>Draws the eye to a speed that the player could have.</summary>
    internal SceneObject _glareGo = null!;

    internal ModeGameObjectToggle _arrowModeContainer = null!;
    internal Image _buttonImage = null!;
    internal Sprite? _blueSprite;
    internal Sprite? _greenSprite;

    /// <summary>The bubble that says when double speed unlocks.</summary>
    internal SceneObject _lockDescriprion = null!;

    private readonly Routine _showLockDescriptionCts = new();

    public Action? OnClicked { get; set; }

    public bool IsBlocked { get; private set; }

    /// <summary>The player may play at double speed.</summary>
    public bool IsBusted { get; private set; }

    public Transform FingerTarget => _button.IsAlive() ? _button.Transform : Transform;

    public void SetBlockedState(bool blocked)
    {
        IsBlocked = blocked;
        ApplyLook();
    }

    public void SetBustedState(bool busted, float timeScale)
    {
        IsBusted = busted;
        RefreshTimeScaleLabel(timeScale);
        ApplyLook();
    }

    public void RefreshTimeScaleLabel(float timeScale) => _text.Text = $"x{timeScale:0.#}";

    /// <summary>Shows the lock description for a few seconds, or hides it if it is showing.</summary>
    public void ShowLockDescription()
    {
        _showLockDescriptionCts.Cancel();
        if (_lockDescriprion.ActiveSelf) _lockDescriprion.SetActive(false);
        else ShowLockDescriptionAsync().Forget(this);
    }

    protected override void OnStart()
    {
        _button.Clicked += HandleClicked;
        ApplyLook();
    }

    private async Task ShowLockDescriptionAsync()
    {
        var end = _showLockDescriptionCts.Begin(DestroyToken);
        _lockDescriprion.SetActive(true);
        if (!await Frames.Delay(SHOW_TIME, end).Quietly()) _lockDescriprion.SetActive(false);
    }

    private void ApplyLook()
    {
        _lockImageGo.SetActive(IsBlocked);
        _glareGo.SetActive(!IsBlocked && !IsBusted);
        _buttonImage.Sprite = IsBusted && !IsBlocked ? _greenSprite : _blueSprite;
        _arrowModeContainer.SetActiveMode(IsBusted);
    }

    private void HandleClicked() => OnClicked?.Invoke();
}
