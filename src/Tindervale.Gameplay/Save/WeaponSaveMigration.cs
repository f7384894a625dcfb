/*
 * Repairs the weapon data of a loaded save document in place and reports whether anything was
 * altered. Migrate first renames old ids in cards, markers, viewed infos and offers, then merges
 * duplicate cards, rebuilds the weapon states, and finally gives back a weapon whose unlocking
 * reward is marked as claimed. The states get their renaming in Normalize, together with the check
 * against the known weapons. The steps share no fields that change; they work on the lists of the
 * document, so their order matters.
 */
using Tindervale.Engine.Core;
using Tindervale.Gameplay.Core;
using Tindervale.Gameplay.Core.Weapons;
using Tindervale.Gameplay.Meta.Collection;
using Tindervale.Gameplay.Meta.Rewards;
using Tindervale.Gameplay.Save.Format;
using Tindervale.Gameplay.Save.Player;

namespace Tindervale.Gameplay.Save;

/// <summary>
/// Brings the weapons of a document in line with those of the game: renamed and removed ones, duplicates, and weapons that
/// every player must have.
/// </summary>
/// <param name="knownWeapons">The game's weapons; null, for an invalid database, lets every id pass.</param>
internal sealed class WeaponSaveMigration(WeaponDefinitionData[]? knownWeapons)
{
    // The reward that unlocks the Electrician. Some versions marked it as claimed and lost the weapon.
    private const int ElectricianUnlockLevelNumber = 1;
    /// <summary>
    /// Together with the level number this picks out one reward: wave 3 of level 1.
    /// </summary>
    private const int ElectricianUnlockWaveNumber = 3;

    /// <summary>
    /// Old mastery effect ids and their replacements, looked up without regard to case; an id that
    /// is not listed stays as it is.
    /// </summary>
    private static readonly Dictionary<string, string> s_renamedMasteryEffects = new(StringComparer.OrdinalIgnoreCase)
    {
        ["loudspeaker-05"] = "speedflag-05",
        ["loudspeaker-10"] = "speedflag-10",
        ["loudspeaker-15"] = "speedflag-15",
        ["power-stone-05"] = "damageflag-05",
        ["power-stone-10"] = "damageflag-10",
        ["power-stone-15"] = "damageflag-15",
    };

    /// <summary>
    /// Returns true if any step altered the document. The renaming must precede the merging of
    /// cards, because an old and a new id may turn out to be the same weapon. The states must be
    /// validated before the last step, which compares ids exactly. The |= operator does not
    /// short-circuit, so each step runs even after an earlier one has reported a change.
    /// </summary>
    public bool Migrate(SaveData saveData)
    {
        var changed = RenameWeapons(saveData);
        changed |= AddUpCards(saveData.Player.Inventory.WeaponCards);
        changed |= ValidateWeaponStates(saveData.Player.Inventory.Weapons);
        changed |= RestoreElectrician(saveData);
        return changed;
    }

    /// <summary>
    /// Leaves out the weapon states, whose ids Normalize replaces.
    /// </summary>
    private static bool RenameWeapons(SaveData saveData)
    {
        var changed = false;
        foreach (var card in saveData.Player.Inventory.WeaponCards)
        {
            if (card is not null) card.WeaponId = Renamed(card.WeaponId, ref changed);
        }

        foreach (var marker in saveData.Progress.HiddenWeaponMarkers)
        {
            if (marker is not null) marker.WeaponId = Renamed(marker.WeaponId, ref changed);
        }

        foreach (var info in saveData.Progress.VisualProgress.ViewedWeaponInfos)
        {
            if (info is not null) info.WeaponId = Renamed(info.WeaponId, ref changed);
        }

        foreach (var offer in saveData.Progress.MetaShop.WeaponTokenOffers)
        {
            if (offer is not null) offer.WeaponId = Renamed(offer.WeaponId, ref changed);
        }

        return changed;
    }

    /// <summary>
    /// Only ever raises the flag, so one variable can gather the result of many calls.
    /// </summary>
    private static string? Renamed(string? weaponId, ref bool changed)
    {
        var newId = GameConstants.LegacyWeaponIds.Replace(weaponId);
        changed |= newId != weaponId;
        return newId;
    }

    /// <summary>Merges the card entries of each weapon, since only the first would ever be found.</summary>
    private static bool AddUpCards(List<WeaponCardSaveDto?> cards)
    {
        var byWeapon = new Dictionary<string, WeaponCardSaveDto>(StringComparer.OrdinalIgnoreCase);
        // The predicate also does the merging: the first entry of a weapon stays and takes up the
        // counts of later ones, which are removed. Counts of 5, -2 and 3 become 5 + 0 + 3 = 8.
        // Null entries and those without an id are kept and do not count as a change.
        return cards.RemoveAll(card =>
        {
            if (card is null || string.IsNullOrWhiteSpace(card.WeaponId) || byWeapon.TryAdd(card.WeaponId, card)) return false;
            var first = byWeapon[card.WeaponId];
            first.Count = Numbers.AddSaturated(Math.Max(0, first.Count), Math.Max(0, card.Count));
            return true;
        }) > 0;
    }

    /// <summary>
    /// Takes the better value of each field instead of adding up, so level 3 with 10 XP and level 2
    /// with 40 XP give level 3 with 40 XP. Both sides are normalized, hence TotalXp stays at least
    /// as large as Xp.
    /// </summary>
    private static void Merge(WeaponStateSaveDto target, WeaponStateSaveDto other)
    {
        target.Unlocked |= other.Unlocked;
        target.Level = Math.Max(target.Level, other.Level);
        target.Xp = Math.Max(target.Xp, other.Xp);
        target.TotalXp = Math.Max(target.TotalXp, other.TotalXp);
        target.PurchasedMasteryEffectIds = [.. target.PurchasedMasteryEffectIds.Union(other.PurchasedMasteryEffectIds)];
    }

    /// <summary>
    /// Compares a normalized state with its stored entry, so that a mere change in an id's case, a
    /// raised negative number or a renamed effect is noticed too.
    /// </summary>
    private static bool AreEqual(WeaponStateSaveDto left, WeaponStateSaveDto right) =>
        left.WeaponId == right.WeaponId
        && left.Unlocked == right.Unlocked
        && left.Level == right.Level
        && left.Xp == right.Xp
        && left.TotalXp == right.TotalXp
        && left.PurchasedMasteryEffectIds.SequenceEqual(right.PurchasedMasteryEffectIds);

    /// <summary>
    /// Builds a list of normalized copies and puts it in place of the stored content only if
    /// something differs. The first entry of a weapon determines its position.
    /// </summary>
    private bool ValidateWeaponStates(List<WeaponStateSaveDto?> stored)
    {
        var changed = false;
        var valid = new List<WeaponStateSaveDto>();
        var byWeapon = new Dictionary<string, WeaponStateSaveDto>(StringComparer.OrdinalIgnoreCase);
        foreach (var entry in stored)
        {
            if (entry is null || Normalize(entry) is not { } state)
            {
                changed = true;
            }
            else if (byWeapon.TryAdd(state.WeaponId!, state))
            {
                valid.Add(state);
                changed |= !AreEqual(state, entry);
            }
            else
            {
                // The dictionary and the valid list hold the same objects, so merging here also
                // updates the list.
                Merge(byWeapon[state.WeaponId!], state);
                changed = true;
            }
        }

        changed |= UnlockStarters(valid, byWeapon);
        if (!changed) return false;
        // Refills the same list instance, which the document goes on using.
        stored.Clear();
        stored.AddRange(valid);
        return true;
    }

    /// <summary>
    /// Returns a corrected copy, or null for an entry to be dropped. Xp -5 becomes 0, and TotalXp
    /// 20 beside Xp 50 becomes 50. Effect ids are cleaned again after renaming, as a list with both
    /// loudspeaker-05 and speedflag-05 then holds the latter twice.
    /// </summary>
    private WeaponStateSaveDto? Normalize(WeaponStateSaveDto stored)
    {
        if (string.IsNullOrWhiteSpace(stored.WeaponId)) return null;
        if (!IsKnown(GameConstants.LegacyWeaponIds.Replace(stored.WeaponId), out var weaponId))
        {
            Log.Warning($"SaveMigrationService removed unknown weapon state '{stored.WeaponId}' from save.");
            return null;
        }

        var xp = Math.Max(0, stored.Xp);
        return new WeaponStateSaveDto
        {
            WeaponId = weaponId,
            Unlocked = stored.Unlocked,
            Level = Math.Max(0, stored.Level),
            Xp = xp,
            TotalXp = Math.Max(xp, stored.TotalXp),
            PurchasedMasteryEffectIds =
            [
                .. SavedIds.Clean(SavedIds.Clean(stored.PurchasedMasteryEffectIds)
                    .Select(effectId => s_renamedMasteryEffects.GetValueOrDefault(effectId, effectId))),
            ],
        };
    }

    /// <summary>
    /// A missing starter is added with default values; a locked one is only unlocked and keeps its
    /// level and XP.
    /// </summary>
    private bool UnlockStarters(List<WeaponStateSaveDto> weapons, Dictionary<string, WeaponStateSaveDto> byWeapon)
    {
        var changed = false;
        foreach (var starterId in WeaponMetaSaveDefaults.StarterUnlockedWeaponIds)
        {
            if (!IsKnown(starterId, out _))
            {
                Log.Warning($"SaveMigrationService skipped unknown starter weapon '{starterId}'.");
            }
            else if (!byWeapon.TryGetValue(starterId, out var state))
            {
                weapons.Add(NewUnlocked(starterId));
                changed = true;
            }
            else if (!state.Unlocked)
            {
                state.Unlocked = true;
                changed = true;
            }
        }

        return changed;
    }

    private bool RestoreElectrician(SaveData saveData)
    {
        var isClaimed = saveData.Progress.WaveRewardProgress.Exists(level =>
            level is { LevelNumber: ElectricianUnlockLevelNumber, Waves: { } waves }
            && waves.Exists(wave => wave is { WaveNumber: ElectricianUnlockWaveNumber, State: (int)WaveRewardProgressState.Claimed }));
        // Without a weapon database no definition is found, and nothing is restored.
        if (!isClaimed || FindDefinition(GameConstants.WeaponIds.Electrician)?.weaponId is not { } weaponId) return false;

        // The states were validated before, so the id is spelled as in the database.
        var weapons = saveData.Player.Inventory.Weapons;
        var state = weapons.Find(weapon => weapon?.WeaponId == weaponId);
        if (state is { Unlocked: true }) return false;
        if (state is null) weapons.Add(NewUnlocked(weaponId));
        else state.Unlocked = true;
        return true;
    }

    private static WeaponStateSaveDto NewUnlocked(string weaponId) => new()
    {
        WeaponId = weaponId,
        Unlocked = true,
        Level = WeaponMetaSaveDefaults.DefaultLevel,
        Xp = WeaponMetaSaveDefaults.DefaultXp,
        TotalXp = WeaponMetaSaveDefaults.DefaultXp,
    };

    /// <summary>Whether the weapon exists; outputs its id as the database spells it.</summary>
    private bool IsKnown(string weaponId, out string knownId)
    {
        // Without a database the id passes with the spelling it came in.
        knownId = weaponId;
        if (knownWeapons is null) return true;
        if (FindDefinition(weaponId)?.weaponId is not { } spelling) return false;
        knownId = spelling;
        return true;
    }

    /// <summary>
    /// Prefers an exact match, so that of two ids differing only in case the right one is found;
    /// only then is case ignored.
    /// </summary>
    private WeaponDefinitionData? FindDefinition(string weaponId) =>
        knownWeapons?.FirstOrDefault(weapon => weapon.weaponId == weaponId)
        ?? knownWeapons?.FirstOrDefault(weapon => weaponId.Equals(weapon.weaponId, StringComparison.OrdinalIgnoreCase));
}
