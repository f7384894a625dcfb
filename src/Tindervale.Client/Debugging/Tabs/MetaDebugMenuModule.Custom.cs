/*
 * Draws the blocks of the Meta and Inventory tabs for tutorials, quests, currencies and weapon
 * progression. Each block draws its widgets and returns the action of a clicked button, or null,
 * and the enclosing block passes it upward instead of running it. Text fields and selections are
 * kept in fields of the class or in _weapons, because ImGui redraws from them each time. The
 * lambdas read most of that state when they run, so an action uses the latest id, index or text.
 */
using System.Globalization;
using System.Numerics;
using ImGuiNET;
using Tindervale.Client.Debugging.Menu;
using Tindervale.Gameplay.Meta.Quests;

namespace Tindervale.Client.Debugging.Tabs;

// What the Meta and Inventory tabs draw themselves. Each block returns the clicked button's action.
public sealed partial class MetaDebugMenuModule
{
    /// <summary>
    /// Limits the shortcut buttons under the weapon search; further matches are only counted.
    /// </summary>
    private const int MaxWeaponSearchShortcutCount = 5;
    private const float CustomContentWidth = 288f;
    private const float ArrowWidth = 34f;
    private const float Gap = 4f;

    /// <summary>
    /// The steps of the event selector follow this array, which Enum.GetValues sorts by the numeric
    /// value of the members.
    /// </summary>
    private static readonly QuestEventType[] s_questEventTypes = Enum.GetValues<QuestEventType>();

    /// <summary>Parses an amount of at least 1; text that is not a number gives 1.</summary>
    public static int ParseQuestAmount(string? text) =>
        int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out var amount) ? Math.Max(1, amount) : 1;

    private static Action? Button(string text, Action action) => DebugGui.Buttons(CustomContentWidth, (text, action));

    private static Action? Buttons(params ReadOnlySpan<(string Text, Action Action)> buttons) => DebugGui.Buttons(CustomContentWidth, buttons);

    /// <summary>A text between two arrows that step through what it may be.</summary>
    private static Action? Stepper(string text, Action<int> step)
    {
        // Nothing changes while the stepper is being drawn; the caller gets the step as an action.
        // The label takes what two arrows of 34 leave of 288, which is 220 less two spacings.
        Action? clicked = null;
        if (DebugGui.Button("<", ArrowWidth)) clicked = () => step(-1);
        ImGui.SameLine();
        DebugGui.Label(text, CustomContentWidth - 2f * (ArrowWidth + DebugGui.Spacing));
        ImGui.SameLine();
        if (DebugGui.Button(">", ArrowWidth)) clicked = () => step(1);
        return clicked;
    }

    private void DrawWeaponIdInput()
    {
        // The field needs a variable to edit, so the id is copied and stored through _weapons only
        // when the field reports an edit.
        var id = WeaponId;
        if (DebugGui.TextField("WeaponId", 70f, ref id, 210f)) _weapons.SetSelectedWeaponId(id);
    }

    private Action? DrawTutorial()
    {
        DebugGui.Label("Tutorial", CustomContentWidth);
        var clicked = Button("Skip Tutorial", () => commands.SkipMetaTutorial(_tutorialId));
        DebugGui.TextField("Id", 50f, ref _tutorialId, 220f);
        DebugGui.TextField("Step", 50f, ref _tutorialStepId, 220f);
        // The new row stands left of the ?? here and in the blocks below, so it is drawn whether
        // or not something above was clicked. Written the other way round, a click would skip
        // drawing the rest for that frame. If two rows report a click, the later one wins.
        clicked = Buttons(
            ("Start", () => commands.StartMetaTutorial(_tutorialId)),
            ("Jump", () => commands.JumpMetaTutorialStep(_tutorialId, _tutorialStepId))) ?? clicked;
        clicked = Buttons(("Restart Active", commands.RestartActiveMetaTutorial), ("Stop", commands.StopMetaTutorial)) ?? clicked;
        return Button("Clear Progress Save", commands.ClearMetaTutorialProgress) ?? clicked;
    }

    private Action? DrawQuests()
    {
        var clicked = DebugGui.Box("Program", DrawQuestProgram);
        clicked = DebugGui.Box("Selected quest", DrawSelectedQuest) ?? clicked;
        return DebugGui.Box("Simulate event", DrawQuestEvent) ?? clicked;
    }

    private Action? DrawQuestProgram()
    {
        DebugGui.Label("Program", CustomContentWidth);
        var clicked = Buttons(("Daily", () => Select(QuestProgramType.Daily)), ("Beginner", () => Select(QuestProgramType.Beginner)));
        DebugGui.Label($"Selected: {_questProgram}", CustomContentWidth);
        return clicked;

        // Returns to the first quest, since an index chosen in one program means nothing in the
        // other.
        void Select(QuestProgramType program) => (_questProgram, _selectedQuestIndex) = (program, 0);
    }

    private Action? DrawSelectedQuest()
    {
        var count = commands.GetActiveQuestCount(_questProgram);
        // The number of active quests can change between draws, so the index is brought back into
        // range each time. The inner Max keeps the upper bound at 0 for an empty program, where
        // Clamp would otherwise throw because its maximum is below its minimum.
        _selectedQuestIndex = Math.Clamp(_selectedQuestIndex, 0, Math.Max(0, count - 1));
        var text = commands.GetSelectedQuestLabel(_questProgram, _selectedQuestIndex);
        DebugGui.Label("Selected quest", CustomContentWidth);
        var clicked = Stepper(count < 1 ? text : $"{_selectedQuestIndex + 1}/{count}  {text}", offset =>
        {
            // Adding the count before the remainder lets the index wrap backwards: with 3 quests,
            // stepping back from 0 gives (0 - 1 + 3) % 3 = 2. The check avoids a division by zero
            // when there are none.
            if (count > 0) _selectedQuestIndex = (_selectedQuestIndex + offset + count) % count;
        });
        clicked = Buttons(
            ("+1", () => commands.AddSelectedQuestProgress(_questProgram, _selectedQuestIndex, 1)),
            ("Complete", () => commands.CompleteSelectedQuest(_questProgram, _selectedQuestIndex)),
            ("Claim", () => commands.ClaimSelectedQuest(_questProgram, _selectedQuestIndex))) ?? clicked;
        clicked = Buttons(
            ("Complete All", () => commands.CompleteAllActiveQuests(_questProgram)),
            ("Claim All", () => commands.ClaimAllCompletedQuests(_questProgram))) ?? clicked;
        // Takes no program, so it resets the daily quests even while the Beginner program is
        // selected.
        return Button("Reset Daily", commands.ResetDailyQuests) ?? clicked;
    }

    private Action? DrawQuestEvent()
    {
        DebugGui.Label("Simulate event", CustomContentWidth);
        var clicked = Stepper(_questEventType.ToString(), ShiftQuestEvent);
        DebugGui.TextField("Amount", 60f, ref _questAmount, 220f);
        DebugGui.TextField("Filter", 60f, ref _questFilterId, 220f);
        // The amount stays text until a report is run. It is parsed then, so a half-typed number
        // does no harm while editing, and both "0" and "-3" report 1.
        return Buttons(("Report Add", () => Report(useMaximum: false)), ("Report Max", () => Report(useMaximum: true))) ?? clicked;

        void Report(bool useMaximum) =>
            commands.SimulateQuestEvent(_questEventType, ParseQuestAmount(_questAmount), _questFilterId, useMaximum);
    }

    private void ShiftQuestEvent(int offset)
    {
        // The added length keeps the index from going negative: one step back from the first type
        // gives length - 1, the last one.
        var index = Array.IndexOf(s_questEventTypes, _questEventType) + offset + s_questEventTypes.Length;
        _questEventType = s_questEventTypes[index % s_questEventTypes.Length];
    }

    private Action? DrawCurrencies()
    {
        Action? clicked = null;
        foreach (var id in commands.GetCurrencyIds())
        {
            // Each currency has a box of its own, and the lambdas capture the id of that round, so
            // equal captions such as "+10" act on different currencies.
            clicked = DebugGui.Box(id, () =>
            {
                DebugGui.Label(commands.GetCurrencyDebugLabel(id) ?? "", CustomContentWidth);
                return Buttons(
                    ("+1", () => commands.AddCurrency(id, 1)), ("+10", () => commands.AddCurrency(id, 10)),
                    ("+100", () => commands.AddCurrency(id, 100)), ("Reset", () => commands.SpendCurrencyToZero(id)));
            }) ?? clicked;
        }

        return clicked;
    }

    /// <summary>
    /// Joins the selector, the actions for the selected weapon and the actions for all opened
    /// weapons. The selector is drawn first, but a selection by button takes effect only when its
    /// action is run.
    /// </summary>
    private Action? DrawWeaponProgression()
    {
        var clicked = DebugGui.Box("Weapon", DrawWeaponSelector);
        clicked = DebugGui.Box("Selected", DrawSelectedWeapon) ?? clicked;
        AddGap(6f);
        DebugGui.Label("All opened weapons", CustomContentWidth);
        clicked = Button("Unlock All", commands.UnlockAllWeapons) ?? clicked;
        clicked = Button("+1 Level All Opened", commands.AddOneLevelToAllOpenedWeapons) ?? clicked;
        clicked = Button("+10 Kills All Opened", () => commands.AddWeaponKillsToAllOpened(10)) ?? clicked;
        return Button("+100 Kills All Opened", () => commands.AddWeaponKillsToAllOpened(100)) ?? clicked;
    }

    private Action? DrawWeaponSelector()
    {
        // Filtered before the search field is drawn, so newly typed text narrows the list from the
        // next draw on.
        var found = _weapons.Filter(commands.GetWeaponIds());
        DebugGui.Label("Weapon", CustomContentWidth);
        var search = _weapons.Search;
        if (DebugGui.TextField("Search", 70f, ref search, 152f)) _weapons.SetWeaponSearch(search);
        ImGui.SameLine();
        var clicked = DebugGui.Button("Clear", 58f) ? () => _weapons.SetWeaponSearch("") : (Action?)null;
        // Without a match there is nothing to step through, so the stepper is left out; the Clear
        // click is still returned.
        if (found.Count == 0)
        {
            DebugGui.Label("No weapon matches", CustomContentWidth);
            return clicked;
        }

        clicked = Stepper(
            $"{_weapons.GetSelectedWeaponIndex(found) + 1}/{found.Count}  {commands.GetWeaponListItemLabel(WeaponId)}",
            offset => _weapons.SelectWeaponByOffset(found, offset)) ?? clicked;
        // Shortcuts appear only during a search, as the list would otherwise start with the same
        // five weapons each time. With 8 matches there are five buttons and "+3 more".
        if (string.IsNullOrWhiteSpace(_weapons.Search)) return clicked;
        foreach (var id in found.Take(MaxWeaponSearchShortcutCount))
        {
            var text = (_weapons.IsSelected(id) ? "> " : "") + commands.GetWeaponListItemLabel(id);
            clicked = Button(text, () => _weapons.SetSelectedWeaponId(id)) ?? clicked;
        }

        if (found.Count > MaxWeaponSearchShortcutCount) DebugGui.Label($"+{found.Count - MaxWeaponSearchShortcutCount} more", CustomContentWidth);
        return clicked;
    }

    private Action? DrawSelectedWeapon()
    {
        DebugGui.Label("Selected", CustomContentWidth);
        DebugGui.Label(commands.GetWeaponProgressionDebugLabel(WeaponId), CustomContentWidth);
        // The captions speak of kills, but the amount goes to AddWeaponXp.
        var clicked = DrawAmounts("Kills", [1, 5, 10, 25, 100], amount => commands.AddWeaponXp(WeaponId, amount));
        clicked = Buttons(
            ("Fill Level Kills", () => commands.FillSelectedWeaponKillsForCurrentLevel(WeaponId)),
            ("Reset Spendable Kills", () => commands.ResetSelectedWeaponSpendableKills(WeaponId))) ?? clicked;
        clicked = DrawAmounts("Cards", [1, 5, 10, 100], amount => commands.AddWeaponCards(WeaponId, amount)) ?? clicked;
        clicked = Button("Reset Cards", () => commands.ResetWeaponCardsToZero(WeaponId)) ?? clicked;
        AddGap(Gap);
        DebugGui.Label("Level", CustomContentWidth);
        return Buttons(
            ("+1 Level", () => commands.AddWeaponLevel(WeaponId, 1)), ("Try Upgrade", () => commands.TryUpgradeSelectedWeapon(WeaponId)),
            ("Unlock", () => commands.UnlockWeapon(WeaponId))) ?? clicked;
    }

    /// <summary>Buttons such as "+5", under the name of what they add.</summary>
    private static Action? DrawAmounts(string name, int[] amounts, Action<int> add)
    {
        AddGap(Gap);
        DebugGui.Label(name, CustomContentWidth);
        // ImGui tells buttons apart by their text, and "+1", "+5", "+10" and "+100" occur under
        // both Kills and Cards. The pushed name keeps the two groups apart; it must be popped
        // before returning.
        ImGui.PushID(name);
        var clicked = DebugGui.Buttons(CustomContentWidth, [.. amounts.Select(amount => ($"+{amount}", (Action)(() => add(amount))))]);
        ImGui.PopID();
        return clicked;
    }

    /// <summary>
    /// ImGui adds its own spacing between items, so one DebugGui.Spacing is taken off the requested
    /// height.
    /// </summary>
    private static void AddGap(float height) => ImGui.Dummy(new Vector2(CustomContentWidth, height - DebugGui.Spacing));
}
