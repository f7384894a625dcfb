using Tindervale.Client.Hud.WeaponInfo;
using Tindervale.Client.Menu.Shell;
using Tindervale.Client.UI.Widgets;
using Tindervale.Client.UI.Windows;
using Tindervale.Engine.Core;
using Tindervale.Engine.Objects;
using Tindervale.Engine.UI;

namespace Tindervale.Client.Menu.WeaponInfo;

/// <summary>The menu's window about one weapon, where the player upgrades it. It hosts the popup that a run uses.</summary>
public sealed class WeaponInfoView : BaseWindow, IWeaponInfoView
{
    public static readonly Template<WeaponInfoView> Template = new("WeaponInfoView", () => Build().Object);

    private readonly Template<WeaponInfoPopupView> _popupTemplate = WeaponInfoPopupView.ContentsTemplate;
    private WeaponInfoPopupView? _popup;

    /// <summary>The weapon's details, created on first use.</summary>
    public WeaponInfoPopupView Popup => _popup.IsAlive() ? _popup : _popup = Templates.Create(_popupTemplate, Transform);

    private static RectTransform Build() => Blocks.Popup("WeaponInfo", out WeaponInfoView _).With<WeaponInfoPresenterBinding>();
}
