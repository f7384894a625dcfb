namespace Tindervale.Gameplay.Combat;

/// <summary>A running ability cooldown in the run's checkpoint. The field names are those of the file.</summary>
public sealed class WeaponAbilityCooldownSaveData
{
    public string runtimeId = "";
    public float cooldownRemaining;
}

// What the run's checkpoint keeps of the weapons.
public sealed partial class WeaponRuntimeService
{
    public List<WeaponAbilityCooldownSaveData> CreateAbilityCooldownSaveData()
    {
        var records = new List<WeaponAbilityCooldownSaveData>();
        foreach (var runtime in _runtimes)
        {
            var cooldown = runtime.ActiveAbility.State.CooldownRemaining;
            if (runtime.HasActiveAbility && !string.IsNullOrWhiteSpace(runtime.RuntimeId) && cooldown > ReadyTimeEpsilon)
                records.Add(new WeaponAbilityCooldownSaveData { runtimeId = runtime.RuntimeId, cooldownRemaining = cooldown });
        }

        return records;
    }

    /// <summary>Restores saved ability cooldowns. Weapons without a record stay as they are.</summary>
    public void RestoreAbilityCooldownSaveData(IReadOnlyList<WeaponAbilityCooldownSaveData?>? records)
    {
        for (var i = 0; i < records?.Count; i++)
        {
            if (records[i] is not { } record || !(record.cooldownRemaining > ReadyTimeEpsilon)
                || !TryGetRuntime(record.runtimeId, out var runtime) || !runtime.HasActiveAbility) continue;
            var state = runtime.ActiveAbility.State;
            state.CooldownRemaining = Math.Clamp(record.cooldownRemaining, 0f, runtime.ActiveAbility.Cooldown);
            state.IsReady = state.CooldownRemaining <= ReadyTimeEpsilon;
        }
    }
}
