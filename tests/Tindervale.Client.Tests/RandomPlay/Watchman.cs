/*
 * Watches a running game between stretches of play and collects findings, each with the notes of
 * what the player did before it. Look is the regular entry: it reads the log, leaves the boot
 * scene alone, checks the checkpoint, and then passes on to the menu or the run. Plain
 * contradictions are reported at once. States that are fine for a while go through _lasting, which
 * is asked for its findings once the passed seconds are known. Call Welcome after a restart, since
 * the log position and the running states belong to the host before it.
 */
using System.Text.RegularExpressions;
using Tindervale.Client.Bootstrap;
using Tindervale.Client.Core;
using Tindervale.Client.Menu.Shell;
using Tindervale.Client.Run.Shell;
using Tindervale.Client.Tests.Run.Checkpoint;
using Tindervale.Client.Tests.Run.Loop;
using Tindervale.Client.UI.Ads;
using Tindervale.Client.UI.Windows;
using Tindervale.Engine.Core;
using Tindervale.Engine.Hosting;
using Tindervale.Engine.Objects;
using Tindervale.Engine.Services;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Battle;
using Tindervale.Gameplay.Content;
using Tindervale.Gameplay.Core;
using Tindervale.Gameplay.Progression.Perks;
using Tindervale.Gameplay.Run.Checkpoint;
using Tindervale.Gameplay.Save.Player;

namespace Tindervale.Client.Tests.RandomPlay;

/// <summary>Looks over the player's shoulder for errors, losses, and states that last longer than they may.</summary>
internal sealed partial class Watchman
{
    private const int NotesKept = 40;

    /// <summary>Warnings of things that a player may well do, and that the game copes with.</summary>
    private static readonly string[] s_harmlessWarnings =
    [
        "cannot sell the last owned weapon", "could not resolve weapon perk source",
        "max-merge presentation", "was cancelled before impact", "instant merge XP grant", "could not open the ad ticket offer",
        "ability cast rejected", "could not reset weapon ability cooldowns",
    ];

    /// <summary>
    /// The latest things noted, oldest first. Report joins them into the history of a finding.
    /// </summary>
    private readonly Queue<string> _notes = [];
    private LastingStates _lasting = new();

    /// <summary>
    /// Index of the first log entry not yet read, so that no entry is reported on two visits.
    /// </summary>
    private int _linesRead;
    /// <summary>
    /// The file's text at the last visit, or null if there was none. An unchanged text is not
    /// validated again.
    /// </summary>
    private string? _checkpointText;
    /// <summary>
    /// Read from _checkpointText and left unaltered, for the comparison with the run.
    /// </summary>
    private RunProgressSaveData? _checkpoint;

    /// <summary>What went wrong, and what the player did before.</summary>
    public Dictionary<string, string> Findings { get; } = [];

    /// <summary>Something has lasted for a while. A restart would hide whether it ever ends.</summary>
    public bool IsSuspicious => _lasting.LongestShare is > 0.2 and < 2;

    /// <summary>
    /// Set by Look before it calls LookAtMenu, which relies on it.
    /// </summary>
    public bool IsPopupOpen { get; private set; }

    public bool IsFighting { get; private set; }

    public static List<T> All<T>() where T : class
    {
        var found = new List<T>();
        for (var i = 0; i < Scenes.Active.RootCount; i++) Scenes.Active.RootAt(i).FindAll(found, inactive: false);
        return found;
    }

    /// <summary>
    /// The level index is counted like a currency, under "levels", so that Welcome compares it in
    /// the same loop.
    /// </summary>
    public static Dictionary<string, int> CountBelongings(Player player)
    {
        var wallet = player.Game.Resolve<WalletDomainService>();
        var owned = GameConstants.CurrencyIds.AllIds.ToDictionary(id => id, wallet.GetCurrency);
        owned["levels"] = player.Game.Resolve<ProjectSaveState>().CurrentLevelIndex;
        return owned;
    }

    public void Note(string text)
    {
        _notes.Enqueue($"{Time.Frame} {text}");
        // The 41st note pushes out the first.
        if (_notes.Count > NotesKept) _notes.Dequeue();
    }

    /// <summary>After a restart.</summary>
    public void Welcome(Player player, Dictionary<string, int>? ownedBefore)
    {
        _linesRead = 0;
        _lasting = new LastingStates();
        var owned = CountBelongings(player);
        // Null means that there is nothing to compare with, and the loop does not run.
        foreach (var (id, count) in ownedBefore ?? [])
        {
            // Only a drop counts. With 30 before, 25 is reported, while 30 or 35 passes.
            if (owned[id] < count) Report($"A restart took {id}: {count} became {owned[id]}.");
        }
    }

    public void Look(Player player, double seconds)
    {
        // Comes before the return below, so warnings from the boot scene are read as well.
        ReadLog(player.Game);
        if (Scenes.Active == Scenes.Boot) return;
        LookAtCheckpoint(player);
        var screens = player.Game.Resolve<ScreenService>();
        var popup = screens.TopPopupInstance?.Config.Id;
        var battle = Scenes.Active.Name == SceneNames.Gameplay ? player.Host.Controller : null;
        IsPopupOpen = popup is not null;
        IsFighting = battle?.State == BattleState.Battle;
        // Neither a popup nor an ad lies over the game, so a state that lasts now cannot be blamed
        // on one of them.
        var isFree = !IsPopupOpen && player.Game.Find<AdCard>() is null;

        // A popup goes before the section beneath it, because it is what the player has to leave
        // first.
        var window = popup ?? screens.ActiveSectionInstance?.Config.Id;
        _lasting.Limit(120, $"The player does not get out of {window}", window is not null);
        _lasting.Limit(15, $"The windows are locked below {popup}", screens.IsBusy);
        _lasting.Limit(5, "Time stands still", isFree && Time.Scale == 0f);
        if (battle is null) LookAtMenu(player, screens);
        else LookAtRun(player, battle, isFree);
        // Comes after the limits, which have by now said what holds at this moment. The seconds
        // are those played since the last look.
        foreach (var finding in _lasting.End(seconds)) Report(finding);

        // "gold_pouch" matches by a letter, an underscore and a letter, and "-1:30" by a minus
        // before digits and a colon.
        foreach (var label in All<TextLabel>().Where(label => RawText().IsMatch(label.Text))) Report($"'{label.Name}' shows '{label.Text}'.");
    }

    public void ReadLog(HeadlessHost game)
    {
        for (; _linesRead < game.Log.Count; _linesRead++)
        {
            if (game.Log[_linesRead] is not { Level: >= LogLevel.Warning } line) continue;
            // The list excuses warnings only. An error with the same words is still reported.
            if (line.Level == LogLevel.Warning && s_harmlessWarnings.Any(line.Text.Contains)) continue;

            // It is reported here, with what led to it, and not again by the host.
            game.Expect(line.Text);
            Report($"{line.Level}: {line.Text}");
        }
    }

    /// <summary>A parameter that was not filled in, a key in place of its text, a number that is none.</summary>
    [GeneratedRegex(@"[{}]|[a-z]_[a-z]|NaN|Infinity|-\d+:|:-\d")]
    private static partial Regex RawText();

    /// <summary>The next start must accept whatever the game writes, also without the members that the first version lacked.</summary>
    private void LookAtCheckpoint(Player player)
    {
        var text = FileStore.Exists(RunProgressSaveService.FileName) ? FileStore.ReadText(RunProgressSaveService.FileName) : null;
        if (text == _checkpointText) return;
        (_checkpointText, _checkpoint) = (text, RunScenes.ReadCheckpoint());
        // A second reading, because the lines below set members of this one to zero while
        // _checkpoint must keep the true values.
        if (RunScenes.ReadCheckpoint() is not { } run) return;
        var validator = new RunProgressValidator(player.Game.Find<ProjectLifetimeScope>()!.content!);
        // First as written. The second check repeats this with five members at zero, as they are
        // when the file lacks them.
        if (validator.FindFault(run) is { } fault) Report($"The checkpoint would be refused: {fault}.");
        (run.displayLevelNumber, run.totalWaves, run.completedWaves, run.savedShopOfferCount, run.currentRequiredXp) = (0, 0, 0, 0, 0);
        if (validator.FindFault(run) is { } oldFault) Report($"The checkpoint of an older version would be refused: {oldFault}.");
    }

    private void CompareWithCheckpoint(Player player, BattleController battle)
    {
        if (_checkpoint is not { } saved) return;
        // Comes before the return for a decided battle, which would otherwise skip it.
        if (battle.State is BattleState.Win or BattleState.Lose) Report("A run that is over still has its checkpoint.");
        if (battle.IsDecided) return;
        var run = battle.RunState;
        if (RunProgressValidator.FindWaveFault(saved, player.Host.CurrentLevelConfig!.data) is { } fault) Report($"The checkpoint would be refused: {fault}.");
        if (saved.currentWave != run.CurrentWave) Report("The checkpoint is of another wave.");
        if (saved.reviveUsed != run.ReviveUsed) Report("A restart would give a second revive.");
        // With three perks applied and two records saved, a restart would lose one. That may hold
        // for a moment until the next save, hence a limit and not a report.
        if (saved.perkState!.resolutionHistory.Count < run.Perks.ResolutionHistory.Count(record => record.status == PerkChoiceResolutionStatus.Applied))
            _lasting.Limit(1, "A restart would take a perk", battle.IsPlayerPacking);
    }

    private void LookAtMenu(Player player, ScreenService screens)
    {
        _lasting.Limit(
            20, "A result's reward stays unpaid", !IsPopupOpen && player.Game.Resolve<ProjectSaveState>().UnpaidResultRewards.Rewards.Count > 0);
        _lasting.Limit(5, "The menu runs fast", Time.Scale > 1f);
        _lasting.Limit(5, "The menu shows no section", screens.ActiveSection is null);
        var wallet = player.Game.Resolve<WalletDomainService>();
        // Without a header the loop runs over an empty list.
        foreach (var (id, counter, _) in player.Game.Find<HeaderController>()?.currencyViews ?? [])
        {
            if (counter is not { IsActiveAndEnabled: true }) continue;
            // The counter may lag behind the wallet for a while, but must catch up within the
            // limit.
            _lasting.Limit(8, $"The header shows {counter.Amount} {id} for {wallet.GetCurrency(id)}", counter.Amount != wallet.GetCurrency(id));
        }
    }

    private void LookAtRun(Player player, BattleController battle, bool isFree)
    {
        var (hud, run) = (player.Game.Resolve<GameplayUiShell>().HudView!, battle.RunState);
        var isPacking = isFree && battle.State == BattleState.Prep;
        var (coins, packed) = (hud.currencyText.Text, player.Backpack.Placements.Count);
        var fighters = player.Host.WeaponRuntimeService!.Runtimes.Count;

        // The lessons of the first two levels hold the button back until they are followed.
        var isTaught = player.Game.Resolve<ProjectSaveState>().CurrentLevelIndex > 1;
        var canStart = hud.startBattleButton is { Interactable: true, IsActiveAndEnabled: true };
        // Level indices 0 and 1 get 60 seconds, later ones 10. With an empty backpack there is
        // nothing to start with, so that does not count.
        _lasting.Limit(isTaught ? 10 : 60, "No wave can be started", isPacking && packed > 0 && !canStart);
        _lasting.Limit(300, $"Wave {run.CurrentWave} does not begin", battle.State == BattleState.Prep);
        // Since the game is free here, not packing means any state but Prep. The fight itself gets
        // 150 seconds, the short states around it 12.
        _lasting.Limit(IsFighting ? 150 : 12, $"{battle.State} of wave {run.CurrentWave} does not end", isFree && !isPacking);
        _lasting.Limit(5, "Perks wait unseen", isPacking && run.Perks.HasPendingChoice);
        _lasting.Limit(2, "A fighter hangs on the pointer", isFree && player.Board.IsPawnDragActive);
        _lasting.Limit(5, $"The display shows {coins} coins for {run.RunCurrency}", isFree && coins != $"{run.RunCurrency}");
        _lasting.Limit(5, $"{fighters} fight for {packed} packed", isPacking && fighters != packed);
        if (!battle.IsPlayerPacking && (hud.rerollShopButton.IsActiveAndEnabled || hud.adsRerollShopButton.IsActiveAndEnabled))
            Report("A reroll is offered although the player is not packing.");
        // Weapons summoned for the battle are left out, as they have no counterpart in the
        // backpack. Packed tiers 3 and 1 must give 4 on both sides.
        var fightingTiers = player.Host.WeaponRuntimeService.Runtimes.Where(weapon => !weapon.IsTemporaryBattleWeapon).Sum(weapon => weapon.Placement!.item.tier);
        if (IsFighting && fightingTiers != player.Backpack.ItemsData.Sum(item => item.tier)) Report("The wave is fought by other weapons than those packed.");
        CompareWithCheckpoint(player, battle);
    }

    /// <summary>
    /// The text is the key, so a repeated finding keeps the notes of its first time.
    /// </summary>
    private void Report(string finding) => Findings.TryAdd(finding, string.Join('\n', _notes));
}
