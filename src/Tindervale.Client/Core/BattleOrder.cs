namespace Tindervale.Client.Core;

/// <summary>
/// Who is drawn over whom on the battle field. Whatever stands upright takes its order from its height, so that what is
/// lower in the picture covers what lies behind it.
/// </summary>
public static class BattleOrder
{
    public const int Ground = -500;
    public const int Road = -400;

    /// <summary>What weapons lay over the road.</summary>
    public const int FieldEffects = -300;

    public const int FieldEffectPreview = -250;

    /// <summary>Puddles and mines.</summary>
    public const int WorldEffects = -200;

    public const int PathPreview = -100;

    /// <summary>What stands at height 0; a unit higher means 100 less.</summary>
    public const int Upright = 1000;

    /// <summary>The backpack, into which monsters vanish at the end of their road.</summary>
    public const int Backpack = 3000;

    /// <summary>The colour of a cell that a helper strengthens.</summary>
    public const int AuraLining = 3005;

    /// <summary>What bars cells of the backpack.</summary>
    public const int BlockedCells = 3010;

    // On the layer "Tower", where the weapons stand.
    public const int Projectiles = 1000;
    public const int Hits = 1100;

    // On the layer "Drag", above shots and above weapons that use their ability.
    public const int BaseHpBar = 1999;
    public const int Numbers = 2000;
    public const int CriticalNumbers = 2001;
    public const int BossSigns = 2002;

    // On the layer "UI": above the strip out of which it comes, and above the counters to which they fly.
    public const int DraggedWeapon = 50;
    public const int Rewards = 100;

    /// <summary>The order of something that stands on the ground at that height of the world.</summary>
    public static int OfHeight(float worldY) => Upright - (int)(worldY * 100f);
}
