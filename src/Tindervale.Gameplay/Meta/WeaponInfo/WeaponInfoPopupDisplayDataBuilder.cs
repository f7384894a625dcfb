/*
 * Joins a weapon's definition, visual config, mastery rows and stat presentation entries into the
 * data of one popup. TryBuild first looks up what it cannot do without and refuses if any of it is
 * missing; then CreateBase, AddMasteries, AddStats and AddTiers fill a single data object, where a
 * gap costs only the row or tier concerned. Stat numbers travel as TierNumbers, made by NumbersOf
 * and read by TryResolve, so the shown tier, the tier list and the differences share one path.
 * Nothing is kept between calls except the sources given to the constructor.
 */
using System.Diagnostics.CodeAnalysis;
using System.Text;
using Tindervale.Engine.Core;
using Tindervale.Gameplay.Combat;
using Tindervale.Gameplay.Core.Localization;
using Tindervale.Gameplay.Core.Visuals;
using Tindervale.Gameplay.Core.Weapons;
using Tindervale.Gameplay.Progression.Mastery;

namespace Tindervale.Gameplay.Meta.WeaponInfo;

/// <summary>Works out what the window of a weapon shows. Gaps in the content are logged and left out.</summary>
public sealed class WeaponInfoPopupDisplayDataBuilder
{
    /// <summary>
    /// Bounds only the tier list, which runs from 1 to 4. The requested tier is not held to it:
    /// TryBuild accepts whatever tier the definition has data for.
    /// </summary>
    private const int HighestTier = 4;

    private readonly WeaponDatabaseData _weaponDatabase;
    private readonly WeaponVisualCatalog _weaponVisualCatalog;
    private readonly WeaponStatPresentationConfig _weaponStatPresentationConfig;
    private readonly WeaponPopupStatValueResolver _weaponPopupStatValueResolver;
    private readonly WeaponMasteryDatabaseSO? _weaponMasteryDatabase;
    private readonly WeaponUpgradeModifierApplier _weaponUpgradeModifierApplier;

    /// <param name="weaponMasteryDatabase">Without it no masteries are listed.</param>
    public WeaponInfoPopupDisplayDataBuilder(
        WeaponDatabaseData weaponDatabase, WeaponVisualCatalog weaponVisualCatalog, WeaponStatPresentationConfig weaponStatPresentationConfig,
        WeaponPopupStatValueResolver weaponPopupStatValueResolver, WeaponMasteryDatabaseSO? weaponMasteryDatabase = null,
        WeaponUpgradeModifierApplier? weaponUpgradeModifierApplier = null)
    {
        ArgumentNullException.ThrowIfNull(weaponDatabase);
        ArgumentNullException.ThrowIfNull(weaponVisualCatalog);
        ArgumentNullException.ThrowIfNull(weaponStatPresentationConfig);
        ArgumentNullException.ThrowIfNull(weaponPopupStatValueResolver);
        _weaponDatabase = weaponDatabase;
        _weaponVisualCatalog = weaponVisualCatalog;
        _weaponStatPresentationConfig = weaponStatPresentationConfig;
        _weaponPopupStatValueResolver = weaponPopupStatValueResolver;
        _weaponMasteryDatabase = weaponMasteryDatabase;
        _weaponUpgradeModifierApplier = weaponUpgradeModifierApplier ?? new WeaponUpgradeModifierApplier();
    }

    /// <summary>
    /// Every check that can refuse comes before the data object is made, so false goes with null
    /// and one logged error, and a half-filled object never gets out.
    /// </summary>
    public bool TryBuild(WeaponInfoPopupBuildRequest? request, [NotNullWhen(true)] out WeaponInfoPopupDisplayData? displayData)
    {
        displayData = null;
        if (string.IsNullOrWhiteSpace(request?.WeaponId)) return Refuse("weapon id is empty");
        if (_weaponDatabase.FindWeaponDefinition(request.WeaponId) is not { } weapon) return Refuse($"weaponId '{request.WeaponId}' was not found");
        if (!_weaponVisualCatalog.TryGetByWeaponId(request.WeaponId, out var visuals))
            return Refuse($"visual config for weaponId '{request.WeaponId}' was not found");
        // Merge tiers start at 1, so a request for 0 or -2 shows tier 1. There is no upper clamp;
        // a tier without data is refused on the next line.
        var tier = Math.Max(1, request.MergeTier);
        if (weapon.GetTierData(tier) is not { } tierData) return Refuse($"merge tier {tier} was not found for weaponId '{request.WeaponId}'");

        displayData = CreateBase(request, weapon, visuals, tier);
        // Reads the weapon id back from the data object, so it has to follow CreateBase.
        AddMasteries(displayData);
        var subject = new Subject(request, weapon, visuals);
        AddStats(displayData.Stats, subject, tierData);
        AddTiers(displayData.MergeLevelStats, subject, tierData);
        return true;
    }

    private static bool Refuse(string reason)
    {
        Log.Error($"WeaponInfoPopupDisplayDataBuilder could not build popup because {reason}.");
        return false;
    }

    /// <summary>
    /// Level receives the merge tier, already raised to at least 1, and not the level of the weapon
    /// card. A support effect type other than None is what marks a weapon as one that never fights.
    /// </summary>
    private WeaponInfoPopupDisplayData CreateBase(
        WeaponInfoPopupBuildRequest request, WeaponDefinitionData weapon, WeaponVisualConfig visuals, int tier)
    {
        // False both for a missing ability and for one that is not defined. The ability text and
        // icon are then left out even if the visual config has them.
        var hasAbility = weapon.activeAbility is { IsDefined: true };
        var damageType = weapon.GetResolvedDamageType();
        var data = new WeaponInfoPopupDisplayData
        {
            WeaponId = request.WeaponId,
            WeaponName = visuals.WeaponDisplayName,
            Level = tier,
            NeverFights = weapon.GetResolvedSupportEffectType() != WeaponSupportEffectType.None,
            Description = visuals.PopupDescription,
            AbilityDescription = hasAbility ? visuals.PopupAbilityDescription : "",
            IconSprite = visuals.PopupIconSprite,
            AbilityIconSprite = hasAbility ? visuals.AbilityIconSprite : null,
            DamageType = damageType,
            DamageTypeIconSprite = _weaponVisualCatalog.GetDamageTypeIconSprite(damageType),
            BackSprite = visuals.PopupBackSprite,
            ShapeSprite = visuals.PopupShapeSprite,
            Rarity = visuals.PopupRarity,
        };
        data.SetProgress(request);
        return data;
    }

    /// <summary>What is reached counts as bought; of the rest only the first is open.</summary>
    private void AddMasteries(WeaponInfoPopupDisplayData data)
    {
        // Depends on the order of the rows, which are not sorted here. At weapon level 3 with
        // unlock levels 2, 5 and 8, the first is bought, 5 is open and 8 is locked.
        var hasOpen = false;
        foreach (var row in _weaponMasteryDatabase?.GetEffectsForWeapon(data.WeaponId) ?? [])
        {
            // A negative unlock level counts as 0, for the comparison as well as for display.
            var unlockLevel = Math.Max(0, row.unlockLevel);
            var isReached = data.WeaponLevel >= unlockLevel;
            data.MasteryItems.Add(new WeaponInfoPopupMasteryDisplayData
            {
                UnlockLevel = unlockLevel,
                Description = $"MASTERY_{ToKeyPart(row.weaponId)}_{ToKeyPart(row.effectId)}",
                IsPurchased = isReached,
                IsLocked = !isReached && hasOpen,
            });
            // Set only after the row has been added; set earlier, it would lock the first
            // unreached row too.
            hasOpen |= !isReached;
        }
    }

    private void AddTiers(List<WeaponInfoPopupMergeLevelStatsDisplayData> target, in Subject subject, WeaponTierData shownTier)
    {
        for (var tier = 1; tier <= HighestTier; tier++)
        {
            // A tier the weapon does not have is skipped without a log, so the list may hold fewer
            // than four entries.
            if (subject.Weapon.GetTierData(tier) is not { } tierData) continue;
            var stats = new WeaponInfoPopupMergeLevelStatsDisplayData { Level = tier };
            AddStats(stats.Stats, subject, tierData);
            // Both sides use the shown card level, so the difference comes from the tier alone.
            // With tier 1 shown at 10 damage and tier 2 at 16, the tier 2 row gets a difference of
            // 6; a tier below the shown one is compared in the same direction and usually comes
            // out negative.
            if (subject.Request.ShowMergeTierDeltas && tierData != shownTier)
                CompareTiers(stats.Stats, NumbersOf(subject, shownTier, subject.ShownLevel), NumbersOf(subject, tierData, subject.ShownLevel));

            target.Add(stats);
        }
    }

    /// <summary>
    /// Rows follow the order of the popup's stat list, and a null list gives no rows. Each one
    /// needs a presentation entry and a value; failing either, it is logged and skipped while the
    /// rest go on.
    /// </summary>
    private void AddStats(List<WeaponInfoPopupStatDisplayData> target, in Subject subject, WeaponTierData tierData)
    {
        var shown = NumbersOf(subject, tierData, subject.ShownLevel);
        // Null when there is no next level to show, and then no row gets a difference from here.
        var next = subject.HasNextLevel ? NumbersOf(subject, tierData, subject.ShownLevel + 1) : (TierNumbers?)null;
        foreach (var statType in subject.Visuals.PopupStatList ?? [])
        {
            if (!_weaponStatPresentationConfig.TryGetEntry(statType, out var presentation))
            {
                Log.Error($"WeaponInfoPopupDisplayDataBuilder could not build stat row because presentation config for stat type '{statType}' is missing.");
                continue;
            }

            if (!TryResolve(shown, statType, out var value))
            {
                Log.Error($"WeaponInfoPopupDisplayDataBuilder could not resolve popup stat value for {shown.Describe(statType)}.");
                continue;
            }

            var row = new WeaponInfoPopupStatDisplayData
            {
                StatType = statType,
                DisplayName = GameLocalization.GetText(presentation.DisplayName, "Ability"),
                IconSprite = presentation.IconSprite,
                Value = WeaponStatValueFormatter.Format(value, presentation.ValueFormatType),
            };
            // Added before the next level is tried, so a failure there costs only the difference
            // and not the row.
            target.Add(row);
            if (next is not { } atNextLevel) continue;
            if (TryResolve(atNextLevel, statType, out var nextValue)) SetDelta(row, nextValue - value, presentation.ValueFormatType);
            else Log.Error($"WeaponInfoPopupDisplayDataBuilder could not resolve next level popup stat value for {shown.Describe(statType)}.");
        }
    }

    /// <summary>
    /// The rows hold formatted text, so the numbers are resolved again by stat type. A stat that
    /// fails here is passed over without a log.
    /// </summary>
    private void CompareTiers(List<WeaponInfoPopupStatDisplayData> rows, in TierNumbers from, in TierNumbers to)
    {
        foreach (var row in rows)
        {
            if (TryResolve(from, row.StatType, out var before) && TryResolve(to, row.StatType, out var after)
                && _weaponStatPresentationConfig.TryGetEntry(row.StatType, out var presentation))
                SetDelta(row, after - before, presentation.ValueFormatType);
        }
    }

    private static void SetDelta(WeaponInfoPopupStatDisplayData row, float delta, WeaponStatValueFormatType format)
    {
        // A difference of practically zero leaves the row as it was, so no "+0" appears.
        if (Numbers.Approximately(delta, 0f)) return;
        // Only a rise gets a sign here: 2.5 has "+" put before its formatted text, while -2.5 goes
        // to the formatter with nothing added.
        row.NextLevelDeltaValue = (delta > 0f ? "+" : "") + WeaponStatValueFormatter.Format(delta, format);
        row.HasNextLevelDelta = true;
    }

    /// <summary>
    /// The level matters only if the request applies level modifiers. Otherwise Raised stays null
    /// and every level gives the same base numbers.
    /// </summary>
    private TierNumbers NumbersOf(in Subject subject, WeaponTierData tierData, int level) => new(
        subject.Weapon, tierData,
        subject.Request.ApplyWeaponLevelModifiers ? _weaponUpgradeModifierApplier.BuildTierData(subject.Weapon, tierData, level) : null);

    private bool TryResolve(in TierNumbers numbers, WeaponStatType statType, out float value) =>
        numbers.Raised is { } raised
            ? _weaponPopupStatValueResolver.TryResolveBaseStatValue(_weaponDatabase, numbers.Weapon, raised, statType, out value)
            : _weaponPopupStatValueResolver.TryResolveBaseStatValue(_weaponDatabase, numbers.Weapon, numbers.Tier, statType, out value);

    /// <summary>"kid-05" becomes "KID_05".</summary>
    private static string ToKeyPart(string? id)
    {
        var key = new StringBuilder();
        foreach (var letter in id ?? "")
        {
            // A run of other characters becomes one underscore, and none is written at the start:
            // "--kid--05-" gives "KID_05_" at this point.
            if (char.IsLetterOrDigit(letter)) key.Append(char.ToUpperInvariant(letter));
            else if (key.Length > 0 && key[^1] != '_') key.Append('_');
        }

        // Takes off the underscore a trailing separator leaves. Null, empty or "--" has nothing
        // left and becomes "UNKNOWN", so the key keeps all its parts.
        var part = key.ToString().TrimEnd('_');
        return part.Length > 0 ? part : "UNKNOWN";
    }

    /// <summary>The requested weapon with its definition and visuals.</summary>
    private readonly record struct Subject(WeaponInfoPopupBuildRequest Request, WeaponDefinitionData Weapon, WeaponVisualConfig Visuals)
    {
        public int ShownLevel => Math.Max(0, Request.WeaponLevel);

        /// <summary>
        /// Without level modifiers both levels would give equal numbers, so that flag is required
        /// as well. At level 5 of 5 there is no next level; at 4 of 5 there is.
        /// </summary>
        public bool HasNextLevel => Request is { ShowUpgradeControls: true, ApplyWeaponLevelModifiers: true } && ShownLevel < Request.MaxWeaponLevel;
    }

    /// <summary>The stats of one merge tier of a weapon.</summary>
    /// <param name="Raised">The stats with the card level applied; null to use the base stats.</param>
    private readonly record struct TierNumbers(WeaponDefinitionData Weapon, WeaponTierData Tier, WeaponUpgradeResolvedTierData? Raised)
    {
        public string Describe(WeaponStatType statType) => $"weaponId '{Weapon.weaponId}', merge tier {Tier.tier}, stat type '{statType}'";
    }
}
