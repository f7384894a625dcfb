/*
 * Holds the fixed text ids by which code refers to currencies, weapons, windows and the like,
 * grouped in one nested class per kind. Most of it is plain constants; the currency group can also
 * test whether an id is known, and the legacy weapon group maps retired ids to present ones.
 * Because content and saves hold the same texts, changing a value cuts the link to data already
 * written, while renaming a constant does not.
 */
using System.Diagnostics.CodeAnalysis;

namespace Tindervale.Gameplay.Core;

/// <summary>Ids that code, content and save files share.</summary>
public static class GameConstants
{
    public static class CurrencyIds
    {
        public const string Soft = "soft";
        public const string Hard = "hard";
        public const string Energy = "energy";
        public const string TrainingTicket = "training_ticket";
        public const string SquadTokenPhysical = "squad_token_physical";
        public const string SquadTokenPoison = "squad_token_poison";
        public const string SquadTokenFrost = "squad_token_frost";
        public const string SquadTokenElectric = "squad_token_electric";
        /// <summary>
        /// The text differs from the constant's name, so search data for "ads_ticket".
        /// </summary>
        public const string AdSkipTicket = "ads_ticket";
        public const string TalentToken = "talent_token";
        public const string DungeonRed = "dungeon_red";
        public const string DungeonGreen = "dungeon_green";

        /// <summary>
        /// Must stand above AllIds: static initializers run in the order of the text, and AllIds
        /// spreads this list. Below it, the list would still be null and the class would fail to
        /// initialize.
        /// </summary>
        public static IReadOnlyList<string> DungeonKeys { get; } = [DungeonRed, DungeonGreen];

        /// <summary>
        /// Contains looks only here, so a new currency constant is unknown to it until it is
        /// listed, directly or through DungeonKeys. The ten named ids and two dungeon keys make
        /// twelve.
        /// </summary>
        public static IReadOnlyList<string> AllIds { get; } =
        [
            Soft, Hard, Energy, TrainingTicket, SquadTokenPhysical, SquadTokenPoison,
            SquadTokenFrost, SquadTokenElectric, AdSkipTicket, TalentToken, .. DungeonKeys,
        ];

        /// <summary>Whether the id names a currency; upper and lower case count as equal.</summary>
        public static bool Contains(string? id) => id is not null && AllIds.Contains(id, StringComparer.OrdinalIgnoreCase);
    }

    public static class WeaponIds
    {
        public const string Android = "Android";
        public const string Chemist = "Chemist";
        public const string DamageFlag = "DamageFlag";
        public const string ElectricCoil = "ElectricCoil";
        public const string Electrician = "Electrician";
        public const string Engineer = "Engineer";
        public const string Firefighter = "Firefighter";
        public const string GreenSnake = "GreenSnake";
        public const string Iceman = "Iceman";
        public const string Lumberjack = "Lumberjack";
        public const string Marine = "Marine";
        public const string Mine = "Mine";
        public const string Molotov = "Molotov";
        public const string MrBlizzard = "MrBlizzard";
        public const string Mutant = "Mutant";
        public const string Shaman = "Shaman";
        public const string Shotgun = "Shotgun";
        public const string Sniper = "Sniper";
        public const string SpeedFlag = "SpeedFlag";
        public const string TheBoy = "TheBoy";
        public const string Tomahawk = "Tomahawk";
    }

    /// <summary>Weapons that no longer exist; old saves and level tables may still name them.</summary>
    public static class LegacyWeaponIds
    {
        /// <summary>
        /// Retired ids stay as constants so that Replace can recognise them in old data.
        /// </summary>
        public const string General = "General";
        public const string Mechanic = "Mechanic";

        /// <summary>The weapon that took the place of a retired one; any other id is returned unchanged.</summary>
        [return: NotNullIfNotNull(nameof(weaponId))]
        public static string? Replace(string? weaponId)
        {
            // Case is ignored but blanks are not trimmed: "general" gives "DamageFlag", while "
            // General" comes back as it is. Null matches neither name and is returned as null. No
            // replacement is itself a retired id, so a second call changes nothing.
            if (string.Equals(weaponId, General, StringComparison.OrdinalIgnoreCase)) return WeaponIds.DamageFlag;
            return string.Equals(weaponId, Mechanic, StringComparison.OrdinalIgnoreCase) ? WeaponIds.SpeedFlag : weaponId;
        }
    }

    public static class WindowIds
    {
        public const string StarterPack = "StarterPack";
        public const string NoInterstitialsOffer = "NoInterstitialsOffer";
        public const string X2GameSpeed = "X2GameSpeed";
        public const string AdsTicketOffer = "AdsTicketOffer";
    }

    public static class WeaponTokenIds
    {
        /// <summary>A token that serves for every weapon.</summary>
        public const string Any = "any";
    }

    public static class NotEnoughSourceKeys
    {
        public const string WeaponCard = "weapon_card";
    }
}
