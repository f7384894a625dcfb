/*
 * Checks the debug commands that change the player's lasting progress: currencies, weapons,
 * levels, quests and talents. The game starts from a small save, and the constructor waits for the
 * menu before it resolves the commands and the player's data. Most tests then give a command and
 * read the outcome from that same data or from the text the debug menu would show. The last test
 * turns to the weapon selection behind the menu.
 */
using Tindervale.Client.Bootstrap;
using Tindervale.Client.Core;
using Tindervale.Client.Debugging.Commands;
using Tindervale.Client.Debugging.Menu;
using Tindervale.Engine.Hosting;
using Tindervale.Engine.Objects;
using Tindervale.Gameplay.Debugging;
using Tindervale.Gameplay.Meta.Collection;
using Tindervale.Gameplay.Meta.Quests;
using Tindervale.Gameplay.Save.Player;
using Xunit;

namespace Tindervale.Client.Tests.Debugging.Commands;

public sealed class MetaDebugCommandsTests : IDisposable
{
    /// <summary>
    /// The save puts the player past the start of the game, with level index 5.
    /// </summary>
    private readonly HeadlessHost _game = new(
        new TindervaleGame(), ("save.json", """{ "Progress": { "TutorialStep": 13, "CurrentLevelIndex": 5 } }"""));

    private readonly MetaDebugCommands _commands;
    private readonly PlayerMetaSaveData _player;

    public MetaDebugCommandsTests()
    {
        // The services are resolved only after the menu scene is active.
        _game.RunUntil(static () => Scenes.Active.Name == SceneNames.Menu, 5);
        _commands = _game.Resolve<MetaDebugCommands>();
        _player = _game.Resolve<PlayerMetaSaveData>();
    }

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Currencies_are_spent_whole_or_not_at_all()
    {
        // Emptying the purse first makes the sum independent of what a new player is given.
        _commands.SpendCurrencyToZero("soft");
        _commands.AddSoftCurrency(30);
        // Only 30 are there, so a request for 50 takes nothing instead of taking the rest.
        _commands.SpendSoftCurrency(50);
        Assert.Equal("soft = 30", _commands.GetCurrencyDebugLabel(" soft "));
        _commands.SpendCurrencyToZero("soft");
        Assert.Equal(0, _player.Wallet.GetCurrency("soft"));
        Assert.Single(_commands.GetCurrencyIds(), static id => id == "soft");
    }

    [Fact]
    public void Kills_can_be_taken_back_but_not_those_ever_made()
    {
        var weapon = _game.Resolve<CollectionsDomainService>();
        _commands.UnlockWeapon("Sniper");
        _commands.AddWeaponXp("Sniper", 40);
        // Taking 100 from 40 stops at zero, and the lifetime total keeps its 40. The blanks around
        // the id are ignored.
        _commands.AddWeaponXp(" Sniper ", -100);
        Assert.Equal((0, 40), (weapon.GetWeaponState("Sniper")!.Xp, weapon.GetWeaponState("Sniper")!.TotalXp));
        // Fills up exactly what the current level lacks, so the evaluation reports no shortage.
        _commands.FillSelectedWeaponKillsForCurrentLevel("Sniper");
        Assert.Equal(0, _commands.EvaluateWeaponProgression("Sniper").ShortageXp);

        _commands.RemoveWeaponState("Sniper");
        // Raising the level must not bring back a state that was removed. For an id that is not
        // configured, the next line expects a logged complaint instead.
        _commands.AddWeaponLevel("Sniper", 1);
        _commands.AddWeaponLevel("Nobody", 1);
        Assert.Null(weapon.GetWeaponState("Sniper"));
        Assert.Contains(_game.Log, static entry => entry.Text.EndsWith("received unknown weaponId 'Nobody'."));
    }

    /// <summary>
    /// From 3, a step of -10 stops at 0. From 99, one step reaches index 100, past the last
    /// template, so a template between 29 and 99 is stored with it.
    /// </summary>
    [Theory]
    [InlineData(3, -10, 0, false)]
    [InlineData(99, 1, 100, true)]
    public void The_level_moves_with_a_template_for_the_endless_ones(int level, int offset, int expected, bool hasTemplate)
    {
        var saved = _game.Resolve<ProjectSaveState>();
        saved.CurrentLevelIndex = level;
        _commands.ChangeCurrentLevel(offset);
        Assert.Equal(expected, saved.CurrentLevelIndex);
        Assert.Equal(hasTemplate, saved.RepeatedLevelTemplateIndex is >= 29 and <= 99);
        // The label counts from one, so index 100 reads 101 / 120.
        Assert.Contains($"{expected + 1} / 120 \u2014 template ", _commands.GetCurrentLevelLabel());
    }

    [Fact]
    public void Quests_are_completed_claimed_and_chosen_anew()
    {
        _commands.CompleteAllActiveQuests(QuestProgramType.Daily);
        // Only completed quests can be claimed, so completing them comes first. Afterwards none
        // may be left in progress.
        _commands.ClaimAllCompletedQuests(QuestProgramType.Daily);
        Assert.DoesNotContain("InProgress", _commands.GetQuestStateDump(QuestProgramType.Daily));
        _commands.ResetDailyQuests();
        // The reset drops the points earned by claiming, and new quests must be in place right
        // after it.
        Assert.Contains("| points: 0\n", _commands.GetQuestStateDump(QuestProgramType.Daily));
        Assert.True(_commands.GetActiveQuestCount(QuestProgramType.Daily) > 0);
    }

    [Fact]
    public void Talents_and_ids_are_found()
    {
        _commands.DebugPurchaseNextTalents("primary", 5);
        Assert.Equal(5, _player.Talents.PurchasedNodeIds.Count);
        Assert.Contains(" | 1 | ", _commands.GetTalentsDump());
        _commands.ClearTalents();
        Assert.Empty(_player.Talents.PurchasedNodeIds);
        // The search ignores case: SOFT finds the constant for soft.
        Assert.Contains("GameConstants.CurrencyIds", _commands.FindConfigIdUsage("SOFT"));
        Assert.Contains("no usages", _commands.FindConfigIdUsage("nothing"));
    }

    /// <summary>The search leads the selection, but a search without result leaves it.</summary>
    [Fact]
    public void The_search_keeps_a_weapon_selected()
    {
        var weapons = new DebugWeaponSelection();
        var ids = _commands.GetWeaponIds();
        weapons.SetWeaponSearch("snip");
        // Part of the name in lower case is enough to find the weapon, and the search also selects
        // it.
        Assert.Equal(["Sniper"], weapons.Filter(ids));
        weapons.SetWeaponSearch("xyz");
        Assert.Empty(weapons.Filter(ids));
        // New instances see the same values, so selection and search text are kept outside the
        // single object. The weapon is still Sniper although the last search found nothing.
        Assert.Equal(("Sniper", "xyz"), (new DebugWeaponSelection().WeaponId, new DebugWeaponSelection().Search));

        var menu = _game.Resolve<DebugMenuService>();
        menu.Press("Meta.Weapons", "Unlock");
        Assert.Contains("'TheBoy'", menu.Label("Meta.Weapons", "Weapon State"));
    }
}
