/*
 * Gives callers one place to change a button's label, icon, background and interactability. The
 * base view holds the shared elements, and the derived views add a text, an icon or both. The
 * fields start unset and must be assigned before any setter runs.
 */
using Tindervale.Client.Core;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.UI;

namespace Tindervale.Client.UI.Widgets;

/// <summary>A button with its background and the root of its contents.</summary>
public class UIButtonBaseView : SceneComponentBase
{
    internal Button _button = null!;
    internal Image _backgroundImage = null!;
    internal RectTransform _contentRoot = null!;

    public Button Button => _button;

    public Image BackgroundImage => _backgroundImage;

    public RectTransform ContentRoot => _contentRoot;

    public void SetInteractable(bool isInteractable) => _button.Interactable = isInteractable;

    /// <summary>
    /// Unlike SetIcon, this leaves the image enabled when the sprite is null.
    /// </summary>
    public void SetBackgroundSprite(Sprite? sprite) => _backgroundImage.Sprite = sprite;
}

public class UITextButtonView : UIButtonBaseView
{
    internal TextLabel _labelText = null!;

    public TextLabel LabelText => _labelText;

    public void SetText(string? text) => _labelText.Text = text;
}

public sealed class UIIconTextButtonView : UITextButtonView
{
    internal Image _iconImage = null!;

    public Image IconImage => _iconImage;

    /// <summary>
    /// Show also disables the image when there is no sprite, so no blank rectangle remains.
    /// </summary>
    public void SetIcon(Sprite? sprite) => _iconImage.Show(sprite);

    public void SetIconVisible(bool isVisible) => _iconImage.Object.SetActive(isVisible);
}

public sealed class UIIconButtonView : UIButtonBaseView
{
    internal Image _iconImage = null!;

    public Image IconImage => _iconImage;

    public void SetIcon(Sprite? sprite) => _iconImage.Show(sprite);

    /// <summary>
    /// Switches the icon's object, while SetIcon switches the image on it; the icon shows only when
    /// both are on.
    /// </summary>
    public void SetIconVisible(bool isVisible) => _iconImage.Object.SetActive(isVisible);
}
