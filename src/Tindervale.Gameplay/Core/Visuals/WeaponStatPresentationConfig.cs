/*
 * Tells windows how to label a weapon's number and turns the number into text. The config maps
 * each stat type to an entry with its text key, icon and format; the map is rebuilt from the list
 * at the first lookup after OnLoaded. The formatter keeps no state and takes the format type that
 * such an entry carries.
 */
using System.Diagnostics.CodeAnalysis;
using System.Globalization;
using Tindervale.Engine.Core;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Services;
using Tindervale.Gameplay.Core.Weapons;

namespace Tindervale.Gameplay.Core.Visuals;

public enum WeaponStatValueFormatType
{
    RawNumber = 0,
    Percentage = 1,
    PerSecond = 2,
    Seconds = 3,
}

/// <summary>How windows show one of a weapon's numbers.</summary>
public sealed class WeaponStatPresentationEntry
{
    public WeaponStatType statType;

    /// <summary>Key in the group "Ability".</summary>
    [TextKey("Ability")] public string displayName = "";

    public Sprite? iconSprite;
    public WeaponStatValueFormatType valueFormatType;

    public WeaponStatType StatType => statType;
    public string DisplayName => displayName;
    public Sprite? IconSprite => iconSprite;
    public WeaponStatValueFormatType ValueFormatType => valueFormatType;
}

/// <summary>How windows show weapons' numbers.</summary>
public sealed class WeaponStatPresentationConfig : DataAsset
{
    public List<WeaponStatPresentationEntry> entries = [];

    private readonly Dictionary<WeaponStatType, WeaponStatPresentationEntry> _entryByStatType = [];
    [NonSerialized] private bool _isCacheDirty = true;

    public override void OnLoaded() => _isCacheDirty = true;

    /// <summary>
    /// Returns false for a stat type without an entry. Changes to the list after the first lookup
    /// stay unseen until OnLoaded runs again.
    /// </summary>
    public bool TryGetEntry(WeaponStatType statType, [NotNullWhen(true)] out WeaponStatPresentationEntry? entry)
    {
        RebuildCacheIfNeeded();
        return _entryByStatType.TryGetValue(statType, out entry);
    }

    private void RebuildCacheIfNeeded()
    {
        if (!_isCacheDirty) return;
        _entryByStatType.Clear();
        foreach (var entry in entries ?? [])
        {
            // TryAdd keeps the first entry of a stat type; later ones are logged once per rebuild
            // and otherwise ignored. Null entries are skipped silently.
            if (entry is not null && !_entryByStatType.TryAdd(entry.statType, entry))
                Log.Error($"WeaponStatPresentationConfig '{Name}' has duplicate entry for stat type '{entry.statType}'.", this);
        }

        _isCacheDirty = false;
    }
}

public static class WeaponStatValueFormatter
{
    /// <summary>
    /// Percentages are authored as fractions: 0.256 becomes 25.6 and shows as "26%". A rate of 1.5
    /// shows as "1.5/s", and a value outside the enum as "-".
    /// </summary>
    public static string Format(float value, WeaponStatValueFormatType formatType) => formatType switch
    {
        WeaponStatValueFormatType.RawNumber => Whole(value),
        WeaponStatValueFormatType.Percentage => Whole(value * 100f) + "%",
        WeaponStatValueFormatType.PerSecond => Short(value) + "/s",
        WeaponStatValueFormatType.Seconds => Short(value) + "s",
        _ => "-",
    };

    private static string Whole(float value) => Numbers.RoundToInt(value).ToString(CultureInfo.InvariantCulture);

    /// <summary>
    /// At most two decimals, without trailing zeros: 1.256 gives "1.26" and 2 gives "2". The
    /// invariant culture keeps the point as separator in every language.
    /// </summary>
    private static string Short(float value) => value.ToString("0.##", CultureInfo.InvariantCulture);
}
