/*
 * Gives each enemy roar a recipe built on a Throat, which moves between vowels while it sings or
 * snores. The chapter picks one of three makers, Yawn, Grumble or Snore, and hands it pitch or
 * flaps, size and colour. Two kinds of time meet in the makers: the Throat's vowel points run from
 * 0 to 1 whatever the length, while the curves for pitch and loudness count in seconds. Whoever
 * changes a length must therefore move the curves' last points too.
 */
using Tindervale.Gameplay.Services.Audio;
using Tindervale.Sounds.Instruments;
using Tindervale.Sounds.Signal;

namespace Tindervale.Sounds.Effects;

/// <summary>The Sleepless: they yawn when they come, snore and growl on the way, and never quite wake up.</summary>
public static class Monsters
{
    /// <summary>
    /// Within each maker a bigger size goes with a lower voice or slower flaps: Yawn runs from 250
    /// Hz at size 0.78 down to 120 Hz at 1.2. Keep the pair together when adding a roar.
    /// </summary>
    public static readonly Chapter Chapter = new(Level.Monsters)
    {
        [ESound.Battle_RoarEnemy] = dice => Yawn(dice, hz: 175, size: 0.95, Vowel.Ah, Vowel.Oh),
        [ESound.Battle_RoarEnemy1] = dice => Yawn(dice, hz: 215, size: 0.84, Vowel.Eh, Vowel.Ah),
        [ESound.Battle_RoarEnemy2] = dice => Yawn(dice, hz: 140, size: 1.1, Vowel.Oh, Vowel.Oo),
        [ESound.Battle_RoarEnemy3] = dice => Grumble(dice, hz: 118, size: 1.05, Vowel.Uh),
        [ESound.Battle_RoarEnemy4] = dice => Yawn(dice, hz: 250, size: 0.78, Vowel.Ah, Vowel.Eh),
        [ESound.Battle_RoarEnemy5] = dice => Grumble(dice, hz: 150, size: 0.9, Vowel.Oh),

        [ESound.Battle_Zombie_Roar1] = dice => Snore(dice, flaps: 34, size: 1, whistle: 720),
        [ESound.Battle_Zombie_Roar2] = dice => Grumble(dice, hz: 92, size: 1.18, Vowel.Ah),
        [ESound.Battle_Zombie_Roar3] = dice => Snore(dice, flaps: 27, size: 1.15, whistle: 560),
        [ESound.Battle_Zombie_Roar4] = dice => Yawn(dice, hz: 120, size: 1.2, Vowel.Oh, Vowel.Ah),
    };

    /// <summary>The mouth opens wide while the voice climbs, then both sink.</summary>
    private static Sound Yawn(Dice dice, double hz, double size, Vowel open, Vowel close) =>
        new Throat((0, Vowel.Mm), (0.3, open), (0.65, open), (1, close)) { Size = size, Breath = 0.3, Growl = 0.12 }
            .Sing(dice, 0.46, Curve.Glides((0, hz * 0.85), (0.15, hz * 1.35), (0.46, hz * 0.7)),
                Curve.Swells((0, 0), (0.07, 0.8), (0.2, 1), (0.46, 0)))
            .Room(0.12, -18);

    /// <summary>
    /// Grumble starts and ends on a closed Mm and reaches full loudness by 0.04 seconds, where Yawn
    /// needs 0.2. With hz at 92 the voice goes from 82.8 up to about 103 and sinks to 69.
    /// </summary>
    private static Sound Grumble(Dice dice, double hz, double size, Vowel vowel) =>
        new Throat((0, Vowel.Mm), (0.25, vowel), (0.7, vowel), (1, Vowel.Mm)) { Size = size, Breath = 0.14, Growl = 0.7, Waver = 0.03 }
            .Sing(dice, 0.42, Curve.Glides((0, hz * 0.9), (0.1, hz * 1.12), (0.42, hz * 0.75)),
                Curve.Swells((0, 0), (0.04, 1), (0.22, 0.85), (0.42, 0)))
            .Tape(5).Room(0.12, -18);

    /// <summary>In over the palate, out as a thin whistle through the teeth.</summary>
    private static Sound Snore(Dice dice, double flaps, double size, double whistle) =>
        new Throat((0, Vowel.Uh), (1, Vowel.Oh)) { Size = size }
            .Snore(dice, 0.3, flaps, Curve.Swells((0, 0), (0.16, 1), (0.3, 0)))
            .Add(Sound.Tone(0.2, Curve.Glides((0, whistle), (0.08, whistle * 1.25), (0.2, whistle * 0.9)), Curve.Swells((0, 0), (0.05, 1), (0.2, 0))), 0.27, -24)
            .Add(Soft.Whoosh(dice, whistle * 2, Curve.Swells((0, 0), (0.06, 1), (0.2, 0)), 0.2), 0.27, -18)
            .Room(0.12, -18);
}
