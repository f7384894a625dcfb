/*
 * Wraps one weapon definition as a loadable asset and tells authors what is wrong with it.
 * OnLoaded fills in a missing definition, and the status message is worked out anew at each read,
 * so it follows edits at once. WeaponDatabaseSO collects the definitions of these assets and runs
 * its own, looser validation, without asking for this status.
 */
using Tindervale.Engine.Services;

namespace Tindervale.Gameplay.Core.Weapons;

/// <summary>One authored weapon.</summary>
public sealed class WeaponConfigSO : DataAsset
{
    public bool isShownInGame = true;
    public WeaponDefinitionData definition = new();

    public bool IsShownInGame => isShownInGame;

    public WeaponDefinitionData Definition => definition;

    public string WeaponId => definition?.weaponId ?? "";

    public bool HasDefinitionWarnings => DefinitionStatusMessage.Length > 0;

    /// <summary>The first problem in the definition, for authors; empty when there is none.</summary>
    public string DefinitionStatusMessage
    {
        // The checks run from the outside in, so each may rely on those before it; only the first
        // problem is reported.
        get
        {
            if (definition is null) return "Weapon definition is missing.";
            if (string.IsNullOrWhiteSpace(definition.weaponId)) return "weaponId is required.";
            if (definition.tiers is not { Length: > 0 } tiers) return "At least one tier is required.";
            for (var i = 0; i < tiers.Length; i++)
            {
                if (tiers[i] is not { } tier) return FormattableString.Invariant($"Tier entry {i + 1} is missing.");
                // Position and number must agree: tiers numbered 1, 3 fail at the second entry,
                // where 2 is expected.
                if (tier.tier != i + 1) return "Tiers should be consecutive and start at 1.";
                if (tier.stats is null) return FormattableString.Invariant($"Tier {tier.tier} stats are missing.");
                if (tier.stats.attackInterval <= 0f)
                    return FormattableString.Invariant($"Tier {tier.tier} attackInterval should be greater than 0.");
            }

            return "";
        }
    }

    /// <summary>
    /// Data may hold an explicit null, which replaces the initializer's value.
    /// </summary>
    public override void OnLoaded() => definition ??= new WeaponDefinitionData();
}
