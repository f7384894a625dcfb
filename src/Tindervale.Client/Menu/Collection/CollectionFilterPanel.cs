using Tindervale.Client.Core;
using Tindervale.Engine.Core;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.UI;

namespace Tindervale.Client.Menu.Collection;

/// <summary>Chooses the damage type whose weapons the collection shows.</summary>
public sealed class CollectionFilterPanel : SceneComponentBase
{
    public const int WithoutFilter = -1;

    internal Button _withoutFilterButton = null!;
    internal Image _withoutBackgrounds = null!;

    /// <summary>The filter buttons: button i selects the damage type with the value i + 1.</summary>
    internal Button?[] _buttonsFilter = [];

    /// <summary>The filter buttons' backgrounds, in the order of the buttons.</summary>
    internal Image?[] _buttonBackgrounds = [];

    /// <summary>The background sprites, keyed by whether the button is selected.</summary>
    internal Dictionary<bool, Sprite?> _backgroundsButton = [];

    private int _selected = WithoutFilter;

    /// <summary>Raised with the value of the selected damage type, or <see cref="WithoutFilter"/>.</summary>
    public event Action<int>? FilterChanged;

    protected override void OnWake()
    {
        base.OnWake();
        _withoutFilterButton.Clicked += () => Select(WithoutFilter);
        for (var i = 0; i < _buttonsFilter.Length; i++)
        {
            var filter = i + 1;
            if (_buttonsFilter[i] is { } button) button.Clicked += () => Select(filter);
        }

        ShowSelected();
    }

    protected override void ValidateDependencies() => RequireNotNull(_buttonsFilter, nameof(_buttonsFilter));

    private void Select(int filter)
    {
        _selected = filter;
        ShowSelected();
        FilterChanged?.Invoke(filter);
    }

    private void ShowSelected()
    {
        Show(_withoutBackgrounds, _selected < 0);
        for (var i = 0; i < _buttonBackgrounds.Length; i++) Show(_buttonBackgrounds[i], _selected == i + 1);

        void Show(Image? background, bool isSelected)
        {
            if (background.IsAlive() && _backgroundsButton.GetValueOrDefault(isSelected) is { } sprite) background.Sprite = sprite;
        }
    }
}
