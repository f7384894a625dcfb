/*
 * Joins BaseWindow and IWeaponInfoView in one type, adding no members.
 */
using Tindervale.Client.Menu;
using Tindervale.Client.Windows;

namespace Tindervale.Client.Collection;

public sealed class WeaponInfoView : BaseWindow, IWeaponInfoView;
