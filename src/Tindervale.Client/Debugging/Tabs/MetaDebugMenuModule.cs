/*
 * Fills the Meta and Inventory tabs with labels, inputs and buttons that pass their work on to
 * MetaDebugCommands. Build runs through the sections once and hands over delegates; those read the
 * fields and call the commands later, when a label is evaluated or a button pressed. The fields
 * therefore hold what is typed or chosen between draws. The weapon selection is shared: the
 * buttons under Mutations and those under Weapons act on the same WeaponId.
 */
using Tindervale.Client.Debugging.Commands;
using Tindervale.Client.Debugging.Menu;
using Tindervale.Gameplay.Core;
using Tindervale.Gameplay.Debugging;
using Tindervale.Gameplay.Meta.Quests;
using Tindervale.Gameplay.Progression.Talents;
using Tindervale.Gameplay.Save.Player;

namespace Tindervale.Client.Debugging.Tabs;

/// <summary>The player's state outside of runs: all of it in one tab, currencies and weapons again in another.</summary>
public sealed partial class MetaDebugMenuModule(
    MetaDebugCommands commands, NonBattlePriceDebugSettings? priceDebugSettings) : IDebugMenuModule
{
    private readonly DebugWeaponSelection _weapons = new();

    /// <summary>
    /// Starts with the soft currency's id, so the lookup has something to report before anything is
    /// typed.
    /// </summary>
    private string _lookupId = GameConstants.CurrencyIds.Soft;
    private string _tutorialId = "";
    private string _tutorialStepId = "";
    /// <summary>
    /// Decides which program's state the label in the Quests section dumps.
    /// </summary>
    private QuestProgramType _questProgram = QuestProgramType.Daily;
    private QuestEventType _questEventType = QuestEventType.AppLaunched;
    private int _selectedQuestIndex;
    private string _questAmount = "1";
    private string _questFilterId = "";

    /// <summary>
    /// Read inside the button lambdas, not while the tab is built; a value taken in Build would tie
    /// the buttons to the weapon selected at that moment.
    /// </summary>
    private string WeaponId => _weapons.WeaponId;

    public void Build(DebugMenuBuilder builder)
    {
        var tab = builder.Tab("Meta", 4);
        BuildTutorial(tab.Section("Meta Tutorial", false, -1));
        BuildMutations(tab.Section("Mutations", true));
        BuildBattlePass(tab.Section("Battle Pass", false, 8));
        BuildLevelProgress(tab.Section("Level Progress", false, 7));
        // Tested once, while the tab is built: with null settings, or with IsAvailable false at
        // that time, there is no Prices section, and a later change of IsAvailable does not add
        // one. The pattern also gives the lambdas a variable that cannot be null.
        if (priceDebugSettings is { IsAvailable: true } prices)
        {
            tab.Section("Prices", false, 6).Toggle(
                "Free Non-Battle Prices", () => prices.FreeNonBattlePrices, isOn => prices.FreeNonBattlePrices = isOn);
        }

        BuildWeapons(tab.Section("Weapons", true, 1));
        BuildInspect(tab.Section("Inspect", false, 2));
        BuildTalents(tab.Section("Talents", false, 3));
        var lookup = tab.Section("Config Lookup", false, 4);
        // The text field writes straight into _lookupId by reference, and the label below searches
        // with whatever the field holds when it is evaluated, so no confirming button is needed.
        lookup.Custom(() => DebugGui.TextField("Config Id", 70f, ref _lookupId, 210f));
        lookup.DynamicLabel(() => commands.FindConfigIdUsage(_lookupId), 1);
        var quests = tab.Section("Quests", false, 9);
        quests.DynamicLabel(() => commands.GetQuestStateDump(_questProgram));
        // Drawing returns an action or null, and the action runs only after the drawing method has
        // returned. Keep this order when adding buttons there: the command then cannot change the
        // data while it is still being drawn. The two Inventory sections work in the same way.
        quests.Custom(() => DrawQuests()?.Invoke(), 1);

        var inventory = builder.Tab("Inventory", 5);
        inventory.Section("Currencies", true).Custom(() => DrawCurrencies()?.Invoke());
        inventory.Section("Weapon Progression", true, 1).Custom(() => DrawWeaponProgression()?.Invoke());
    }

    private void BuildTutorial(DebugSectionBuilder section)
    {
        section.DynamicLabel(commands.GetMetaTutorialStateLabel);
        section.DynamicLabel(commands.GetMetaTutorialDefinitionsLabel, 1);
        section.DynamicLabel(commands.GetMetaTutorialAnchorDump, 2);
        // Box hands back an action or null too; it is invoked once the box has been drawn.
        section.Custom(() => DebugGui.Box("Tutorial", DrawTutorial)?.Invoke(), 3);
    }

    private void BuildMutations(DebugSectionBuilder section)
    {
        // Spending has a command of its own that takes a positive amount, unlike battle pass XP
        // and levels, where a negative number goes to the same command as a positive one.
        section.Row().Button("+100 Soft", () => commands.AddSoftCurrency(100)).Button("-50 Soft", () => commands.SpendSoftCurrency(50));
        section.Row()
            .Button("+10 Cards", () => commands.AddWeaponCards(WeaponId, 10))
            .Button("+1 FreeClaim", () => commands.IncrementFreeClaimCounter("daily_reward", "free_claims", 1));
        section.Row().Button("Grant In 3s", commands.DebugSetNextTimedCurrencyGrantIn3Seconds);
        section.Custom(DrawWeaponIdInput, 1);
    }

    private void BuildBattlePass(DebugSectionBuilder section)
    {
        section.DynamicLabel(commands.GetBattlePassXpLabel);
        // The steps add up, so 60 XP less is one press of -50 and one of -10.
        section.Row()
            .Button("-100 XP", () => commands.AddBattlePassXp(-100)).Button("-50 XP", () => commands.AddBattlePassXp(-50))
            .Button("-10 XP", () => commands.AddBattlePassXp(-10)).Button("-1 XP", () => commands.AddBattlePassXp(-1));
        section.Row()
            .Button("+1 XP", () => commands.AddBattlePassXp(1)).Button("+10 XP", () => commands.AddBattlePassXp(10))
            .Button("+50 XP", () => commands.AddBattlePassXp(50)).Button("+100 XP", () => commands.AddBattlePassXp(100));
        section.Button("Reset XP", commands.ResetBattlePassXp);
        section.Button("Clear Battle Pass State", commands.ClearBattlePassState);
    }

    private void BuildLevelProgress(DebugSectionBuilder section)
    {
        section.DynamicLabel(commands.GetCurrentLevelLabel);
        section.Row()
            .Button("-10", () => commands.ChangeCurrentLevel(-10)).Button("-1", () => commands.ChangeCurrentLevel(-1))
            .Button("+1", () => commands.ChangeCurrentLevel(1)).Button("+10", () => commands.ChangeCurrentLevel(10));
        section.Button("Reset to Level 1", commands.ResetCurrentLevel);
    }

    private void BuildWeapons(DebugSectionBuilder section)
    {
        section.DynamicLabel(() => commands.GetSelectedWeaponStateLabel(WeaponId));
        // The ids are fetched again on each press, so the offset of -1 or 1 is applied to the
        // current list and not to one kept from Build.
        section.Row()
            .Button("Previous Weapon", () => _weapons.SelectWeaponByOffset(commands.GetWeaponIds(), -1))
            .Button("Next Weapon", () => _weapons.SelectWeaponByOffset(commands.GetWeaponIds(), 1));
        section.Row().Button("Unlock", () => commands.UnlockWeapon(WeaponId)).Button("Remove", () => commands.RemoveWeaponState(WeaponId));
        section.Row()
            .Button("+1 Level", () => commands.AddWeaponLevel(WeaponId, 1)).Button("-1 Level", () => commands.AddWeaponLevel(WeaponId, -1));
        section.Button("Reset Level", () => commands.ResetWeaponLevel(WeaponId));
        // What the buttons call kills goes to AddWeaponXp one for one: +100 Kills passes 100.
        section.Row()
            .Button("+100 Kills", () => commands.AddWeaponXp(WeaponId, 100)).Button("-100 Kills", () => commands.AddWeaponXp(WeaponId, -100));
    }

    private void BuildInspect(DebugSectionBuilder section)
    {
        section.DynamicLabel(commands.GetWalletDump);
        section.DynamicLabel(commands.GetCollectionsDump);
        section.DynamicLabel(commands.GetAccountStateDump);
        section.DynamicLabel(commands.GetActivityProgressDump);
        section.DynamicLabel(commands.GetTalentsDump);
    }

    private void BuildTalents(DebugSectionBuilder section)
    {
        section.Row()
            .Button("Free Buy Primary", commands.DebugPurchaseNextPrimaryTalentFree)
            .Button("Free Buy Secondary", commands.DebugPurchaseNextSecondaryTalentFree);
        // Lambdas are needed here for the track and the count; the free purchases above take no
        // arguments and are passed as they are.
        section.Row()
            .Button("Buy 5 Primary", () => commands.DebugPurchaseNextTalents(TalentTrackIds.Primary, 5))
            .Button("Buy 5 Secondary", () => commands.DebugPurchaseNextTalents(TalentTrackIds.Secondary, 5));
        section.Button("Clear Purchased Talent Saves", commands.ClearPurchasedTalentSaves);
    }
}
