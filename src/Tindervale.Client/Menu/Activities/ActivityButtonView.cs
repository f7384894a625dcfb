using Tindervale.Client.Core;
using Tindervale.Engine.Core;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Objects;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Meta.Activities;

namespace Tindervale.Client.Menu.Activities;

/// <summary>A tile that leads to a side mode, or that announces one.</summary>
public class ActivityButtonView : SceneComponentBase
{
    private protected Image _activeBackground = null!;

    /// <summary>The inactive banner, drawn below the active one.</summary>
    private protected Image _unactiveBackground = null!;

    private protected LocalizedText _nameText = null!;
    private protected Button _button = null!;
    private protected SceneObject _marker = null!;

    private string _activityId = "";
    private Action? _clickHandler;

    public void Initialize(BaseActivityConfig activityConfig)
    {
        _activityId = activityConfig.ActivityId;
        Show(activityConfig.ActiveBanner, activityConfig.UnactiveBanner, activityConfig.ActivityName);
    }

    /// <param name="bannerSprite">The tile's picture.</param>
    /// <param name="title">A term of the table if it holds a "/"; otherwise it is shown as it stands.</param>
    public void InitializePreview(Sprite bannerSprite, string title)
    {
        _activityId = "";
        Show(bannerSprite, bannerSprite, title);
    }

    public void SetClickHandler(Action? clickHandler) => _clickHandler = clickHandler;

    public void SetMarkerVisible(bool isVisible) => _marker.SetActive(isVisible);

    protected override void OnWake()
    {
        base.OnWake();
        _button.Clicked += HandleClicked;
    }

    private void Show(Sprite? activeBanner, Sprite? unactiveBanner, string title)
    {
        _activeBackground.Sprite = activeBanner;
        _unactiveBackground.Sprite = unactiveBanner;
        _nameText.Term = title.Contains('/') ? title : "";
        if (_nameText.Term.Length == 0) _nameText.Object.Get<TextLabel>()!.Text = title;
        SetMarkerVisible(false);
    }

    private void HandleClicked()
    {
        if (_clickHandler is { } handler) handler();
        else Log.Error($"Activity button click is not implemented yet. ActivityId: {_activityId}.", this);
    }
}
