/*
 * Changes and describes the weapons held in the player's collection: cards, unlocking, levels and
 * kills. Commands for a single weapon first pass its id through ValidateWeaponId, which trims it
 * and accepts only weapons found in the weapon database. Cards and gained kills then go through
 * the reward service, while levels, unlocks and resets of kills are set on the collections
 * service. After a change LogAndSave writes the log line and requests the save. The label methods
 * only read, and upgrade figures come from the same progression service that performs the upgrade.
 */
using Tindervale.Engine.Core;
using Tindervale.Gameplay.Core.Weapons;
using Tindervale.Gameplay.Meta.Collection;
using Tindervale.Gameplay.Meta.Rewards;
using Tindervale.Gameplay.Save.Player;

namespace Tindervale.Client.Debugging.Commands;

// The weapons of the collection. What the developer menu calls kills is a weapon's experience.
public sealed partial class MetaDebugCommands
{
    public void AddWeaponCards(string? weaponId, int amount)
    {
        // The id is checked first, so a bad one is logged even when the amount is also unusable.
        // An amount of zero or less ends the command without a message.
        if (ValidateWeaponId(weaponId) is not { } id || amount <= 0) return;
        Grant(RewardKind.WeaponCard, id, amount);
        // The total is read after the grant, so the log shows the new count.
        LogAndSave($"added weapon cards. weaponId={id}, amount={amount}, total={_collectionsDomainService.GetWeaponCardCount(id)}.");
    }

    public void ResetWeaponCardsToZero(string? weaponId)
    {
        if (ValidateWeaponId(weaponId) is not { } id) return;
        var count = _collectionsDomainService.GetWeaponCardCount(id);
        // Cards are brought to zero by spending the exact number held: 7 cards are spent as 7.
        // With none held, or if the spending fails, nothing is logged or saved.
        if (count > 0 && TrySpend(RewardKind.WeaponCard, id, count)) LogAndSave($"reset weapon cards. weaponId={id}.");
    }

    public void UnlockWeapon(string? weaponId)
    {
        if (ValidateWeaponId(weaponId) is not { } id) return;
        if (_collectionsDomainService.IsWeaponUnlocked(id))
        {
            Log.Info($"MetaDebugCommands skipped unlock because weapon '{id}' is already unlocked.");
            return;
        }

        _collectionsDomainService.UnlockWeapon(id);
        LogAndSave($"unlocked weapon '{id}'.");
    }

    public void RemoveWeaponState(string? weaponId)
    {
        if (ValidateWeaponId(weaponId) is not { } id) return;
        if (_collectionsDomainService.RemoveWeaponState(id)) LogAndSave($"removed weapon state '{id}'.");
        else Log.Warning($"MetaDebugCommands could not remove weapon state because '{id}' is not present.");
    }

    public void AddWeaponLevel(string? weaponId, int delta)
    {
        if (ValidateWeaponId(weaponId) is not { } id) return;
        // A weapon with no state in the save has no level to count from, so the command stops
        // instead of creating one.
        if (_collectionsDomainService.GetWeaponState(id) is not { } state)
        {
            Log.Warning($"MetaDebugCommands could not change weapon level because '{id}' is not unlocked.");
            return;
        }

        // No range is checked here; level 3 with a delta of 2 simply asks the service for 5. The
        // log line takes the level from the state, not from the request.
        _collectionsDomainService.TrySetWeaponLevel(id, state.Level + delta);
        LogAndSave($"changed weapon level. weaponId={id}, level={state.Level}.");
    }

    public void ResetWeaponLevel(string? weaponId)
    {
        if (ValidateWeaponId(weaponId) is not { } id) return;
        if (_collectionsDomainService.TrySetWeaponLevel(id, 0)) LogAndSave($"reset weapon level. weaponId={id}.");
        else Log.Warning($"MetaDebugCommands could not reset weapon level because '{id}' is not unlocked.");
    }

    /// <summary>Changes a weapon's spendable kills. A negative delta leaves its lifetime total unchanged.</summary>
    public void AddWeaponXp(string? weaponId, int delta)
    {
        if (ValidateWeaponId(weaponId) is not { } id) return;
        if (_collectionsDomainService.GetWeaponState(id) is not { } state)
        {
            Log.Warning($"MetaDebugCommands could not change weapon kills because '{id}' is not unlocked.");
            return;
        }

        // Gains are granted as a reward, while zero or a negative delta sets the spendable amount
        // directly: 30 kills with a delta of -10 are set to 20. This split is what keeps
        // reductions away from the lifetime total.
        if (delta >= 1) Grant(RewardKind.WeaponXp, id, delta);
        else _collectionsDomainService.TrySetWeaponXp(id, state.Xp + delta);
        LogAndSave($"changed weapon kills. weaponId={id}, kills={state.Xp}.");
    }

    public void FillSelectedWeaponKillsForCurrentLevel(string? weaponId)
    {
        if (ValidateWeaponId(weaponId) is not { } id) return;
        // The shortage comes from the upgrade evaluation and is added as an ordinary gain: if 20
        // kills are missing, 20 are granted. AddWeaponXp checks the id once more and also requires
        // a weapon state, so a locked weapon without one only gets a warning.
        var shortage = EvaluateWeaponProgression(id).ShortageXp;
        if (shortage > 0) AddWeaponXp(id, shortage);
        else Log.Info($"MetaDebugCommands skipped fill kills because weapon '{id}' already has enough kills.");
    }

    public void ResetSelectedWeaponSpendableKills(string? weaponId)
    {
        if (ValidateWeaponId(weaponId) is not { } id) return;
        if (_collectionsDomainService.TrySetWeaponXp(id, 0)) LogAndSave($"reset spendable kills for weapon '{id}'.");
        else Log.Warning($"MetaDebugCommands could not reset weapon kills because '{id}' has no weapon state.");
    }

    /// <summary>The ordinary upgrade, with all that it costs.</summary>
    public void TryUpgradeSelectedWeapon(string? weaponId)
    {
        if (ValidateWeaponId(weaponId) is not { } id) return;
        // Uses the same id and damage type as EvaluateWeaponProgression, so the label's canUpgrade
        // and this attempt are worked out from the same inputs.
        if (_weaponCardProgressionService.TryUpgrade(id, ResolveDamageType(id))) LogAndSave($"upgraded weapon '{id}'.");
        else Log.Warning($"MetaDebugCommands could not upgrade weapon '{id}'. Check kills and currencies.");
    }

    public void AddWeaponKillsToAllOpened(int amount)
    {
        if (amount < 1) return;
        var opened = GetOpenedWeapons();
        foreach (var weapon in opened) Grant(RewardKind.WeaponXp, weapon.WeaponId, amount);
        LogAndSave($"added kills to opened weapons. amount={amount}, changedCount={opened.Count}.");
    }

    public void UnlockAllWeapons()
    {
        // The list must be fixed before the loop. Left as a query, it would run its filter again
        // for the count, after the weapons had been unlocked, and would no longer find them.
        var locked = GetWeaponIds().Where(id => !_collectionsDomainService.IsWeaponUnlocked(id)).ToList();
        foreach (var id in locked) _collectionsDomainService.UnlockWeapon(id);
        LogAndSave($"unlocked all weapons. changedCount={locked.Count}.");
    }

    public void AddOneLevelToAllOpenedWeapons()
    {
        // The counting itself does the work: for each weapon below the maximum the condition sets
        // the next level, and only successful changes are counted. If the maximum were 10, a
        // weapon at 9 would go to 10 and one at 10 would be left alone.
        var changed = GetOpenedWeapons().Count(weapon => weapon.Level < _weaponCardProgressionService.MaxWeaponLevel
            && _collectionsDomainService.TrySetWeaponLevel(weapon.WeaponId, weapon.Level + 1));
        LogAndSave($"added one level to opened weapons. changedCount={changed}.");
    }

    /// <summary>The game's weapons, then whatever else the save holds.</summary>
    public IReadOnlyList<string> GetWeaponIds() => DistinctIds(
        GetDefinitions().Select(static weapon => weapon?.weaponId).Concat(_save.Collections.Weapons.Select(static weapon => weapon.WeaponId)));

    /// <summary>
    /// A weapon missing from the save is shown as locked with no figures. One that has a state but
    /// is not unlocked is also locked, but keeps its level and kills in the label.
    /// </summary>
    public string GetWeaponListItemLabel(string? weaponId)
    {
        if (string.IsNullOrWhiteSpace(weaponId)) return "empty";
        var id = weaponId.Trim();
        return _collectionsDomainService.GetWeaponState(id) is { } state
            ? $"{id} | {(state.Unlocked ? "opened" : "locked")} | L{state.Level} | K{state.Xp}"
            : id + " | locked";
    }

    public string GetSelectedWeaponStateLabel(string? weaponId)
    {
        if (string.IsNullOrWhiteSpace(weaponId)) return "Weapon State: weaponId is empty.";
        return _collectionsDomainService.GetWeaponState(weaponId.Trim()) is { } state
            ? $"Weapon State: '{state.WeaponId}' unlocked={state.Unlocked} level={state.Level} kills={state.Xp} totalKills={state.TotalXp}"
            : $"Weapon State: '{weaponId.Trim()}' is absent in save.";
    }

    public string GetWeaponProgressionDebugLabel(string? weaponId)
    {
        if (string.IsNullOrWhiteSpace(weaponId)) return "Select weapon.";
        var id = weaponId.Trim();
        // A weapon known only from the save stops here, because its damage type is taken from the
        // database definition.
        if (ResolveWeaponDefinition(id) is not { } definition) return $"Weapon '{id}' is not found in database.";
        var weapon = EvaluateWeaponProgression(id);
        // A blank currency id means that no squad token applies to the upgrade. Otherwise the text
        // gives the number held and the cost, such as 3/5 after the id.
        var token = string.IsNullOrWhiteSpace(weapon.SquadTokenCurrencyId)
            ? "none"
            : $"{weapon.SquadTokenCurrencyId} {weapon.SquadTokenCount}/{weapon.SquadTokenCost}";
        return string.Join(
            '\n',
            id,
            $"opened={_collectionsDomainService.IsWeaponUnlocked(id)} damageType={definition.GetResolvedDamageType()}",
            $"level={weapon.CurrentLevel}/{weapon.MaxWeaponLevel} kills={weapon.CurrentXp}/{weapon.RequiredXp} totalKills={weapon.TotalXp}",
            $"missingKills={weapon.ShortageXp} canUpgrade={weapon.CanUpgrade}",
            $"softCost={weapon.UpgradeCost} squadToken={token}",
            $"weaponCards={weapon.WeaponCardCount}/{weapon.WeaponCardCost}");
    }

    /// <summary>
    /// An id that cannot be found is still evaluated, with the damage type Unknown. The id is not
    /// trimmed here, so callers pass it trimmed.
    /// </summary>
    public WeaponCardUpgradeEvaluation EvaluateWeaponProgression(string? weaponId) =>
        _weaponCardProgressionService.Evaluate(weaponId, ResolveDamageType(weaponId));

    /// <summary>
    /// Null has three causes: no weapon database, a database that cannot supply its table, or a
    /// table without this weapon.
    /// </summary>
    public WeaponDefinitionData? ResolveWeaponDefinition(string? weaponId) =>
        _weaponDatabase?.TryGetDatabase(out var table, out _) == true ? table.FindWeaponDefinition(weaponId) : null;

    /// <summary>
    /// An unavailable table gives an empty sequence, so GetWeaponIds still lists what the save
    /// holds. Single entries may be null.
    /// </summary>
    private IEnumerable<WeaponDefinitionData?> GetDefinitions() =>
        _weaponDatabase?.TryGetDatabase(out var table, out _) == true ? table.weapons ?? [] : [];

    /// <summary>
    /// Builds a new list on each call, so callers can loop over it while weapons change and can
    /// still use its count afterwards. States with a blank id are left out, as they could not be
    /// addressed.
    /// </summary>
    private List<WeaponMetaStateData> GetOpenedWeapons() =>
        [.. _save.Collections.Weapons.Where(static weapon => weapon.Unlocked && !string.IsNullOrWhiteSpace(weapon.WeaponId))];

    private WeaponDamageType ResolveDamageType(string? weaponId) =>
        ResolveWeaponDefinition(weaponId)?.GetResolvedDamageType() ?? WeaponDamageType.Unknown;

    /// <summary>
    /// Returns the trimmed id, or null after logging why it was turned down. GetWeaponIds also
    /// lists weapons that only the save knows; choosing one of those leads to the unknown weapon
    /// warning here.
    /// </summary>
    private string? ValidateWeaponId(string? weaponId)
    {
        if (string.IsNullOrWhiteSpace(weaponId)) Log.Warning("MetaDebugCommands received empty weaponId.");
        else if (ResolveWeaponDefinition(weaponId.Trim()) is null)
            Log.Warning($"MetaDebugCommands received unknown weaponId '{weaponId.Trim()}'.");
        else return weaponId.Trim();
        return null;
    }

    /// <summary>
    /// Call this after the change, so that the requested save includes it. The text continues a
    /// sentence that begins with the class name. The talent commands use it too.
    /// </summary>
    private void LogAndSave(string what)
    {
        Log.Info("MetaDebugCommands " + what);
        _saveService.RequestForceSave();
    }
}
