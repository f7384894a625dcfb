using Tindervale.Client.Activities;
using Tindervale.Client.Ads;
using Tindervale.Client.AutoGrind;
using Tindervale.Client.BattlePass;
using Tindervale.Client.Collection;
using Tindervale.Client.Energy;
using Tindervale.Client.GameSpeed;
using Tindervale.Client.MainMenu;
using Tindervale.Client.MaxMerge;
using Tindervale.Client.NotEnough;
using Tindervale.Client.Offers;
using Tindervale.Client.MetaShop;
using Tindervale.Client.Perks;
using Tindervale.Client.Rating;
using Tindervale.Client.Quests;
using Tindervale.Client.Results;
using Tindervale.Client.Rewards;
using Tindervale.Client.RunProgress;
using Tindervale.Client.Settings;
using Tindervale.Client.Talents;
using Tindervale.Client.WeaponInfo;
using Tindervale.Engine.Objects;
using Tindervale.Engine.Services;

namespace Tindervale.Client.Windows;

/// <summary>
/// The templates of all windows. A new window is a view that derives from <see cref="BaseWindow"/>, with its template beside
/// it and, if it has logic, a presenter that a <see cref="WindowPresenterBinding{TWindow,TArgs}"/> on the template names. It
/// takes its place in this list, and in menu-windows.json or gameplay-windows.json, where the scenes find their windows.
/// </summary>
public static class WindowTemplates
{
    public static IReadOnlyList<Template> All { get; } =
    [
        SettingsView.Template,
        StarterPackOfferWindow.Template,
        NoInterstitialsOfferView.Template,
        X2GameSpeedOfferWindow.Template,
        AdsTicketOfferWindow.Template,
        FullEnergyPackOfferWindow.Template,
        UniqueOfferWindow.Template,
        StarterBundleWindow.Template,
        TurboOfferWindow.Template,
        TalentProgressionOfferWindow.Template,
        BattlePassView.Template,
        BattlePassLongOfferView.Template,
        BattlePassShortOfferView.Template,
        BattlePassXpSourceView.Template,
        DailyQuestsPopupWindow.Template,
        BegginerQuestsPopupWindow.Template,
        GameSettingsView.Template,
        ResultScreenView.Template,
        ReviveScreenView.Template,
        ChoosePerksScreenView.Template,
        RewardSummaryView.Template,
        MainMenuView.Template,
        MetaShopView.Template,
        CollectionView.Template,
        RunProgressPromptView.Template,
        RunProgressPopupView.Template,
        OwnedPerksScreenView.Template,
        MaxMergeScreenView.Template,
        WeaponInfoPopupView.Template,
        WeaponInfoView.Template,
        BuyGameSpeedPopupView.Template,
        AdsTicketDialogPopup.Template,
        TalentWindow.Template,
        LanguageView.Template,
        NotEnoughView.Template,
        EnergyRefillView.Template,
        AutoGrindPopupView.Template,
        ActivitiesWindow.Template,
        PreDungeonView.Template,
        RateUsWindow.Template,
    ];

    /// <summary>Makes the templates known by name. Comes before the registries are loaded.</summary>
    public static void Register()
    {
        foreach (var template in All) Templates.Register(template);
    }

    public static ScreenRegistry LoadMenu() => ContentJson.Load<ScreenRegistry>("data/menu-windows.json");

    public static ScreenRegistry LoadGameplay() => ContentJson.Load<ScreenRegistry>("data/gameplay-windows.json");
}
