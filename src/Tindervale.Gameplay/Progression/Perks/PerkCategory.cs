namespace Tindervale.Gameplay.Progression.Perks;

public enum PerkCategory
{
    /// <summary>Touches all weapons or the run; owned once.</summary>
    Global = 0,

    /// <summary>Belongs to one kind of weapon on the board.</summary>
    Weapon = 1,

    /// <summary>A utility perk that is owned once, like a global perk.</summary>
    UtilityPersistent = 2,

    /// <summary>Works once when taken and is never owned.</summary>
    UtilityOneShot = 3,
}
