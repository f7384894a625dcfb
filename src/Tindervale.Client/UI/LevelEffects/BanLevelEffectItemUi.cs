using Tindervale.Client.Core;
using Tindervale.Engine.UI;

namespace Tindervale.Client.UI.LevelEffects;

/// <summary>The icon of one effect of a level.</summary>
public sealed class BanLevelEffectItemUi : SceneComponentBase
{
    internal Button _button = null!;
    internal Image _previewEffectImage = null!;

    private int _index = -1;

    public event Action<int>? Clicked;

    /// <summary>Shows the icon for an entry of the panel's list.</summary>
    public void Bind(int index)
    {
        _index = index;
        Object.SetActive(true);
    }

    public void Hide()
    {
        _index = -1;
        Object.SetActive(false);
    }

    protected override void OnWake()
    {
        base.OnWake();
        _button.Clicked += HandleClicked;
    }

    private void HandleClicked()
    {
        if (_index >= 0) Clicked?.Invoke(_index);
    }
}
