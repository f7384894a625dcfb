/*
 * Reports, as label text and as log lines, what weapon masteries currently do to the weapon
 * runtimes of the run. Both labels and the log method first resolve the weapon runtime service and
 * then its mastery run context, and each missing step ends in its own message instead of an
 * exception. The per-weapon figures come from the context's GetDebugInfos, which is given the
 * service's current runtimes. Nothing here changes the run, so these methods can be called in
 * whatever state it is in.
 */
using System.Text;
using Tindervale.Engine.Core;
using Tindervale.Gameplay.Combat;
using Tindervale.Gameplay.Debugging;
using Tindervale.Gameplay.Progression.Mastery;

namespace Tindervale.Client.Debugging.Commands;

// What masteries do to the weapons of the run.
public sealed partial class BattleDebugCommands
{
    private WeaponRuntimeService? WeaponRuntimes => Runtime?.WeaponRuntimeService;

    public string GetWeaponMasteryDebugStatusLabel()
    {
        if (WeaponRuntimes is not { } weapons) return "Mastery: runtime unavailable.";
        if (weapons.WeaponMasteryRunContext is not { } masteries) return "Mastery: context missing.";
        return $"Mastery: database {(masteries.HasDatabase ? "ok" : "missing")}, "
            + $"snapshot effects={masteries.Snapshot.UnlockedEffectCount}, runtimes={weapons.Runtimes.Count}.";
    }

    public string GetActiveMasteriesOnFieldLabel()
    {
        const string caption = "Active masteries on field:";
        if (WeaponRuntimes is not { } weapons) return caption + " runtime unavailable.";
        if (weapons.WeaponMasteryRunContext is not { } masteries) return caption + " context missing.";
        // Weapons without an active effect are left out. The ids arrive as one comma-separated
        // string, so "a,b" is shown as "a b", and each line brings its own leading line break,
        // which is why Concat needs no separator.
        var lines = masteries.GetDebugInfos(weapons.Runtimes)
            .Where(static info => !string.IsNullOrWhiteSpace(info.ActiveEffectIds))
            .Select(static info => $"\n{info.WeaponId} Lv.{info.MasteryLevel}: {info.ActiveEffectIds.Replace(',', ' ')}").ToList();
        return caption + (lines.Count > 0 ? string.Concat(lines) : " none.");
    }

    /// <summary>
    /// Writes the whole report as a single log entry. A missing service is logged as an error and a
    /// missing context as a warning. The scenario setup also calls this once its board is finished.
    /// </summary>
    public void LogWeaponMasteryRuntimeState()
    {
        if (WeaponRuntimes is not { } weapons)
        {
            Log.Error("BattleDebugCommands could not resolve WeaponRuntimeService for LogWeaponMasteryRuntimeState.");
            return;
        }

        if (weapons.WeaponMasteryRunContext is not { } masteries)
        {
            Log.Warning("BattleDebugCommands could not log mastery runtime state because WeaponMasteryRunContext is missing.");
            return;
        }

        var infos = masteries.GetDebugInfos(weapons.Runtimes);
        // This return also skips the section on temporary weapons, which is drawn from the same
        // list of runtimes.
        if (infos.Count == 0)
        {
            Log.Info("Weapon Mastery Runtime State: no weapon runtimes.");
            return;
        }

        var text = new StringBuilder("Weapon Mastery Runtime State: database=").Append(masteries.HasDatabase ? "ok" : "missing")
            .Append($", snapshotEffects={masteries.Snapshot.UnlockedEffectCount}");
        // The burst size is read from the runtime itself, found again through the info's
        // RuntimeId. An info without a matching runtime prints burstShots=0.
        foreach (var info in infos) Append(text, info, FindRuntime(weapons.Runtimes, info.RuntimeId)?.ShotsPerBurst ?? 0);
        AppendTemporaryWeapons(text, weapons);
        Log.Info(text.ToString());
    }

    private static void Append(StringBuilder text, in WeaponMasteryRuntimeDebugInfo info, int burstShots) => text
        .Append($"\n- weapon={DebugText.Or(info.WeaponId, "?")}, runtime={DebugText.Or(info.RuntimeId, "?")}, level={info.MasteryLevel}")
        .Append($", effects={MasteryDebugText.Effects(info)}, bonuses={MasteryDebugText.Bonuses(info.Bonuses, withReloadAmmo: true)}")
        .Append($", base={MasteryDebugText.Stats(info.BaseStats)}, effective={MasteryDebugText.Stats(info.EffectiveStats)}")
        .Append($", burstShots={burstShots}, counters={MasteryDebugText.Counters(info)}");

    private static void AppendTemporaryWeapons(StringBuilder text, WeaponRuntimeService weapons)
    {
        var temporary = weapons.Runtimes.Where(static weapon => weapon.IsTemporaryBattleWeapon).ToList();
        // Placements and runtimes are counted from two separate collections, so the two numbers
        // can differ, and printing both makes a mismatch visible.
        text.Append($"\nTemporary Battle Runtimes: placements={weapons.TemporaryBattlePlacements.Count}, runtimes={temporary.Count}");
        if (temporary.Count == 0) text.Append(", none");
        foreach (var weapon in temporary)
        {
            text.Append($"\n- temporary=true, weapon={DebugText.Or(weapon.WeaponId, "?")}, runtime={DebugText.Or(weapon.RuntimeId, "?")}")
                .Append($", summoner={DebugText.Or(weapon.SummonerRuntimeId, "none")}");
        }
    }
}
