using Tindervale.Gameplay.Services.Audio;
using Tindervale.Sounds.Instruments;
using Tindervale.Sounds.Signal;

namespace Tindervale.Sounds.Effects;

/// <summary>The big sleepers: an octave below the others, with an alarm clock that rattles and helps nobody.</summary>
public static class Bosses
{
    public static readonly Chapter Chapter = new(Level.Monsters)
    {
        [ESound.Battle_BossSpawn] = dice =>
            Things.Alarm(dice, 0.85)
                .Add(Soft.Thud(dice, 68, 0.3), 0.55, 6)
                .Add(Roar(dice, 1.15, 70, Vowel.Ah, Vowel.Oh), 0.6, 8)
                .Add(Soft.Boing(dice, 240, 0.5), 0.62, -14)
                .Room(0.5, -12),

        // The bed collapses, the clock runs down, and the squad may breathe again.
        [ESound.Battle_DestroyBoss] = dice =>
            Soft.Thud(dice, 76, 0.3)
                .Add(Soft.Puff(dice, 1.1, 900), 0.02, 4)
                .Add(Soft.Boing(dice, 330, 0.55, 18), 0.1, -4)
                .Add(Soft.Boing(dice, 262, 0.6, 12), 0.34, -6)
                .Add(Things.Alarm(dice, 0.45, 1660, 17), 0.16, -2)
                .Add(Roar(dice, 0.8, 82, Vowel.Oh, Vowel.Oo), 0.4, 0)
                .Add(Things.Ratchet(dice, 0.45, Curve.Lines((0, 18), (0.45, 6)), 1900), 0.75, -13)
                .Add(Things.Tune(dice, "F5 A5 C6 F6+A6", 0.085, 0.9), 1.05, -1)
                .Room(0.5, -12),

        // A spoonful of syrup: gurgling, then relief.
        [ESound.Battle_BossScientistSkill_Heal] = dice =>
            Gurgle(dice, 7, 0.55, 300, 620)
                .Add(new Throat((0, Vowel.Mm), (0.5, Vowel.Ah), (1, Vowel.Mm)) { Size = 1.5, Breath = 0.3 }
                    .Sing(dice, 0.6, Curve.Glides((0, 85), (0.25, 120), (0.6, 80)), Curve.Swells((0, 0), (0.2, 1), (0.6, 0))), 0.45, 0)
                .Add(Things.Tune(dice, "D5 F5 A5 D6", 0.07, 0.6), 0.45, -9)
                .Room(0.35, -12),

        // A sheet is shaken out, and what stuck to it falls off.
        [ESound.Battle_BossScientistSkill_Despell] = dice =>
            Soft.Whoosh(dice, Curve.Glides((0, 500), (0.16, 2600), (0.4, 700)), Curve.Swells((0, 0), (0.15, 1), (0.4, 0)), 0.4)
                .Add(Soft.Pat(dice, 1500, 0.12), 0.17, 6)
                .Add(Things.Tune(dice, "C6 A5 F5 D5", 0.075, 0.5), 0.2, -5)
                .Room(0.35, -12),

        // A mattress from high above.
        [ESound.Battle_BossScientistSkill_Meteor] = dice =>
            Sound.Tone(0.7, Curve.Glides((0, 1250), (0.7, 260)), Curve.Swells((0, 0), (0.3, 0.6), (0.66, 1), (0.7, 0)), 0.2).Gain(-10)
                .Add(Soft.Whoosh(dice, Curve.Glides((0, 2400), (0.7, 500)), Curve.Swells((0, 0), (0.66, 1), (0.7, 0)), 0.7), 0, -6)
                .Add(Soft.Thud(dice, 58, 0.4), 0.7, 7)
                .Add(Soft.Puff(dice, 0.7, 800), 0.71, 3)
                .Add(Soft.Boing(dice, 210, 0.5), 0.74, -8)
                .Room(0.45, -12),

        // The alarm clock winds itself up and stamps off.
        [ESound.Battle_BossSumoSkill_Slam] = dice =>
            Things.Ratchet(dice, 0.42, Curve.Lines((0, 16), (0.42, 46)), 1200).Gain(-2)
                .Add(Soft.Thud(dice, 66, 0.3), 0.42, 8)
                .Add(Things.Alarm(dice, 0.5, 1880, 28), 0.44, 0)
                .Add(Soft.Thud(dice, 74, 0.22), 0.68, 4)
                .Room(0.35, -13),

        // A lullaby out of the pram, a little too slow and a little off, and something small answers.
        [ESound.Battle_BossNippySkill] = dice =>
            Things.Tune(dice, "A5 F5 D5", 0.17, 0.9).Speed(0.985)
                .Add(Things.Tune(dice, "A5 F5 D5", 0.17, 0.7), 0.006, -8)
                .Add(Drum.Shaker(dice), 0.05, 2).Add(Drum.Shaker(dice), 0.22, 2).Add(Drum.Shaker(dice), 0.39, 2)
                .Add(Roar(dice, 0.5, 98, Vowel.Oo, Vowel.Oh), 0.42, -3)
                .Add(new Throat((0, Vowel.Mm), (0.4, Vowel.Ee), (1, Vowel.Ah)) { Size = 0.62, Breath = 0.2 }
                    .Sing(dice, 0.3, Curve.Glides((0, 380), (0.12, 520), (0.3, 400)), Curve.Swells((0, 0), (0.08, 1), (0.3, 0))), 0.66, -7)
                .Room(0.4, -12),

        // Two pot lids and a bad temper.
        [ESound.Battle_BossButcherSkill] = dice =>
            Struck.Tin(dice, 390, 0.5)
                .Add(Struck.Tin(dice, 470, 0.45), 0.012, -1)
                .Add(Soft.Thud(dice, 72, 0.3), 0, 0)
                .Add(Roar(dice, 0.75, 78, Vowel.Uh, Vowel.Ah), 0.1, 10)
                .Room(0.35, -13),

        // The weathercock turns squeaking on its rusty pole while the bath water goes round.
        [ESound.Battle_BossHypnoSkill] = dice =>
            Squeak(dice, 620, 0.3)
                .Add(Squeak(dice, 540, 0.34), 0.36, -1)
                .Add(Gurgle(dice, 10, 0.8, 240, 900), 0.05, 1)
                .Add(Soft.Whoosh(dice, Curve.Glides((0, 420), (0.3, 1300), (0.6, 480), (0.9, 1500)), Curve.Swells((0, 0), (0.2, 1), (0.7, 0.8), (0.9, 0)), 0.9), 0, 2)
                .Room(0.4, -11),

        // A pillow is thrown, hits, and whoever it hits sees the springs sing.
        [ESound.Battle_BossZombieKongSkill] = dice =>
            Roar(dice, 0.34, 86, Vowel.Uh, Vowel.Oh).Gain(5)
                .Add(Soft.Whoosh(dice, Curve.Glides((0, 500), (0.2, 1700), (0.34, 800)), Curve.Swells((0, 0), (0.22, 1), (0.34, 0)), 0.34), 0.16, 2)
                .Add(Soft.Thud(dice, 84, 0.24), 0.46, 4)
                .Add(Soft.Puff(dice, 0.4, 1300), 0.47, 1)
                .Add(Soft.Boing(dice, 350, 0.5, 11), 0.5, -8)
                .Room(0.35, -13),
    };

    private static Sound Roar(Dice dice, double seconds, double hz, Vowel open, Vowel close) =>
        new Throat((0, Vowel.Mm), (0.25, open), (0.6, open), (1, close)) { Size = 1.45, Breath = 0.16, Growl = 0.62, Waver = 0.025 }
            .Sing(dice, seconds, Curve.Glides((0, hz * 0.9), (seconds * 0.3, hz * 1.3), (seconds, hz * 0.72)),
                Curve.Swells((0, 0), (seconds * 0.15, 1), (seconds * 0.6, 0.8), (seconds, 0)))
            .Tape(6);

    private static Sound Gurgle(Dice dice, int bubbles, double seconds, double low, double high)
    {
        var sound = new Sound(seconds);
        for (var i = 0; i < bubbles; i++)
            sound.Add(Soft.Plop(dice, dice.Between(low, high), dice.Between(0.05, 0.1)), seconds * (i + dice.Next() * 0.7) / bubbles, dice.Between(-6, 0));
        return sound;
    }

    /// <summary>Rust holds and lets go some hundred times a second.</summary>
    private static Sound Squeak(Dice dice, double hz, double seconds) =>
        Sound.Tone(seconds, Curve.Swells((0, hz), (seconds * 0.4, hz * 1.5), (seconds, hz * 1.1)), Curve.Swells((0, 0), (seconds * 0.3, 1), (seconds, 0)), 1.4)
            .Add(Soft.Rustle(dice, seconds, hz * 4), 0, -12)
            .BandPass(hz * 2.2, 0.8).Gain(-6);
}
