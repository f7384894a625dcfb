using Tindervale.Client.Hud.GameSpeed;
using Tindervale.Client.Hud.MaxMerge;
using Tindervale.Client.Hud.Perks;
using Tindervale.Client.Hud.Results;
using Tindervale.Client.Hud.WeaponInfo;
using Tindervale.Client.Menu.Activities;
using Tindervale.Client.Menu.AutoGrind;
using Tindervale.Client.Menu.BattlePass;
using Tindervale.Client.Menu.Camp;
using Tindervale.Client.Menu.Collection;
using Tindervale.Client.Menu.Energy;
using Tindervale.Client.Menu.MetaShop;
using Tindervale.Client.Menu.NotEnough;
using Tindervale.Client.Menu.Offers;
using Tindervale.Client.Menu.Quests;
using Tindervale.Client.Menu.Rating;
using Tindervale.Client.Menu.Talents;
using Tindervale.Client.Menu.WeaponInfo;
using Tindervale.Client.UI.Ads;
using Tindervale.Client.UI.ResumePrompt;
using Tindervale.Client.UI.Rewards;
using Tindervale.Client.UI.Settings;
using Tindervale.Client.UI.Windows;
using Tindervale.Engine.Objects;

namespace Tindervale.Client.Bootstrap;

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
}
