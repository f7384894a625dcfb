using Tindervale.Client.Menu;
using Tindervale.Client.Windows;
using Tindervale.Engine.Core;
using Tindervale.Engine.Objects;
using Tindervale.Engine.UI;

namespace Tindervale.Client.WeaponInfo;

/// <summary>The menu's window about one weapon, where the player raises it. What it shows is the same as during a run.</summary>
public sealed class WeaponInfoView : BaseWindow, IWeaponInfoView
{
    public static readonly Template<WeaponInfoView> Template = new("WeaponInfoView", () => Build().Object);

    private readonly Template<WeaponInfoPopupView> _popupTemplate = WeaponInfoPopupView.ContentsTemplate;
    private WeaponInfoPopupView? _popup;

    /// <summary>Made when it is first needed.</summary>
    public WeaponInfoPopupView Popup => _popup.IsAlive() ? _popup : _popup = Templates.Create(_popupTemplate, Transform);

    protected override void ValidateDependencies() => RequireAssigned(_popupTemplate, nameof(_popupTemplate));

    private static RectTransform Build() => Interface.Blocks.Popup("WeaponInfo", out WeaponInfoView _).With<WeaponInfoPresenterBinding>();
}
