namespace Tindervale.Sounds.Effects;

/// <summary>How loud each group of effects is: its loudest tenth of a second, in decibels.</summary>
public static class Level
{
    // Six hits may sound at once, so each one leaves room.
    public const double Hits = -17;
    public const double Monsters = -15;
    public const double Fighters = -15;
    public const double Interface = -16;
}
