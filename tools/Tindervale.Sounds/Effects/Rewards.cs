/*
 * Builds the longer sounds of the interface, each a stack of layers placed in seconds from the
 * start and finished with a room. Simple ones are chained right in the chapter; families such as
 * Crate, Gift and Lose share a maker and differ in pitch, notes or size. Win and Lose first write
 * out Notes for a wind instrument and then hang the other layers on the same times. Roll leads
 * into the summoning, and Strum serves both Win and the faction cheer.
 */
using Tindervale.Gameplay.Services.Audio;
using Tindervale.Sounds.Instruments;
using Tindervale.Sounds.Signal;

namespace Tindervale.Sounds.Effects;

/// <summary>Gifts, growth, victory and defeat. All tunes use the notes D, F, G, A and C, which fit all of the music.</summary>
public static class Rewards
{
    /// <summary>
    /// Layers in a recipe are tied together only by their numbers. In the summoning the roll ends
    /// and the whoosh peaks at 0.55, then the thud and the tune both enter at 0.6; a change to the
    /// roll's length has to move the others by hand.
    /// </summary>
    public static readonly Chapter Chapter = new(Level.Interface)
    {
        // The ribbon is pulled, the lid jumps.
        [ESound.UX_GotRewardOpen] = dice =>
            Soft.Rustle(dice, 0.16, 3000, 700).Gain(-3)
                .Add(Struck.Box(dice, 360, 0.1), 0.14, 0).Add(Soft.Plop(dice, 330, 0.09, 2.3), 0.14, 0)
                .Add(Things.Tune(dice, "F5 A5 C6 F6+A6", 0.07, 1), 0.2, -1).Room(0.35, -13),

        [ESound.UX_LegendaryPawnSummon] = dice =>
            Roll(dice, 0.55)
                .Add(Soft.Whoosh(dice, Curve.Glides((0, 500), (0.6, 3800)), Curve.Swells((0, 0), (0.55, 1), (0.62, 0)), 0.62), 0, -2)
                .Add(Soft.Thud(dice, 98, 0.25), 0.6, 4)
                .Add(Things.Tune(dice, "F5+C5 A5 C6 D6 F6 A6+F6", 0.085, 1.4), 0.6, 1)
                .Add(Struck.Bell(dice, Note.Pitch("F6"), 1.2), 1.02, -8).Add(Struck.Bell(dice, Note.Pitch("C7"), 1), 1.03, -12).Room(0.6, -11),

        [ESound.UX_Upgrade] = dice =>
            Soft.Thud(dice, 150, 0.12).Add(Things.Tune(dice, "D5 F5 A5 D6+F6", 0.07, 0.9), 0.03, 1).Add(Struck.Bell(dice, Note.Pitch("A6"), 0.7), 0.25, -12).Room(0.35, -13),

        [ESound.UX_ChestSpawn] = dice => Crate(dice, 185, 0.13),
        [ESound.UX_ChestSpawn1] = dice => Crate(dice, 225, 0.1),
        [ESound.UX_ChestSpawn2] = dice => Crate(dice, 158, 0.155),

        // One thing after the other comes out of the crate; the notes climb.
        [ESound.UX_ChestSoloReward] = dice => Gift(dice, "F5", "C6"),
        [ESound.UX_ChestSoloReward1] = dice => Gift(dice, "G5", "D6"),
        [ESound.UX_ChestSoloReward2] = dice => Gift(dice, "A5", "F6"),
        [ESound.UX_ChestSoloReward3] = dice => Gift(dice, "C6", "G6"),

        [ESound.UX_WinBattle] = Win,
        [ESound.UX_LoseBattle] = dice => Lose(dice, "A3 G3 F3 D3", 0.95),
        [ESound.UX_LoseBattle1] = dice => Lose(dice, "C4 A3 G3 F3", 1.05),
        [ESound.UX_LoseBattle2] = dice => Lose(dice, "F3 A3 G3 D3", 0.9),
        [ESound.UX_LoseBattle3] = dice => Lose(dice, "D4 C4 A3 G3", 1.1),

        // The wheel at the fair: quick, slower, and one peg too far.
        [ESound.UX_BossRoulette] = dice =>
            Things.Ratchet(dice, 1.45, Curve.Swells((0, 30), (0.5, 24), (1.45, 4.5)), 1050)
                .Add(Soft.Whoosh(dice, 800, Curve.Swells((0, 0), (0.2, 1), (1.2, 0)), 1.2), 0, -10)
                .Add(Struck.Box(dice, 290, 0.14), 1.6, 2).Add(Struck.Bell(dice, Note.Pitch("D6"), 0.5), 1.6, -9).Room(0.25, -15),

        // Everybody of one kind stands up and cheers on a ukulele.
        [ESound.UX_FactionBuff] = dice => Strum(dice, "F", 0.8).Add(Soft.Rustle(dice, 0.2, 2000), 0, -12).Add(Things.Tune(dice, "C6 F6", 0.08, 0.6), 0.09, -8).Room(0.3, -13),

        // Sparks gather in a jar until it glows.
        [ESound.UX_EnergySummonAnimation] = dice =>
            Sound.Tone(0.75, Curve.Glides((0, 175), (0.7, 698)), Curve.Swells((0, 0), (0.6, 1), (0.75, 0)), 1.1).LowPass(Curve.Glides((0, 500), (0.7, 3500))).Gain(-9)
                .Add(Soft.Rustle(dice, 0.75, 5200, 120), 0, 1)
                .Add(Things.Tune(dice, "F5 G5 A5 C6 D6 F6", 0.1, 0.5), 0.1, -5).Add(Struck.Glass(dice, Note.Pitch("F6"), 0.5), 0.7, -5).Room(0.35, -13),

        [ESound.UX_Heart_Loss] = dice =>
            Soft.Thud(dice, 74, 0.16).Gain(4).Add(Soft.Thud(dice, 62, 0.18), 0.15, 3).Add(Soft.Pat(dice, 420, 0.08), 0, -2)
                .Add(Struck.MusicBox(dice, Note.Pitch("D5"), 0.5), 0.15, -8).Add(Struck.MusicBox(dice, Note.Pitch("A4"), 0.5), 0.24, -8).Room(0.2, -16),
    };

    private static Sound Win(Dice dice)
    {
        // Starts in seconds, in steps of 0.17: steps 0, 1, 2 and 4. Clarinet, ukulele and drums
        // all read them, so a change of rhythm here keeps the players together.
        double[] beats = [0, 0.17, 0.34, 0.68];
        // The first three notes stop 0.02 seconds before the next begins, which keeps the two
        // equal C5 apart. Moving a beat means changing these lengths as well.
        var sound = Wind.Clarinet.Play(dice,
        [
            new(beats[0], 0.15, Note.Pitch("C5"), 0.8), new(beats[1], 0.15, Note.Pitch("C5"), 0.75),
            new(beats[2], 0.32, Note.Pitch("A5"), 0.95), new(beats[3], 0.75, Note.Pitch("F5"), 0.9),
        ]).Gain(-5);
        return sound
            .Add(Strum(dice, "F", 0.15), beats[0], -4).Add(Strum(dice, "F", 0.15), beats[1], -6)
            .Add(Strum(dice, "Bb", 0.32), beats[2], -3).Add(Strum(dice, "F", 1.2), beats[3], 0)
            .Add(Things.Tune(dice, "F5 A5 C6 F6 A6", 0.06, 1), beats[3], -5)
            .Add(Drum.Dum(dice), beats[0], -5).Add(Drum.Tek(dice), beats[1], -8).Add(Drum.Dum(dice), beats[2], -4).Add(Drum.Dum(dice), beats[3], -2)
            .Room(0.5, -12);
    }

    /// <summary>The tuba sighs down four steps, and somebody has fallen asleep.</summary>
    private static Sound Lose(Dice dice, string sigh, double size)
    {
        // Names must be parted by exactly one space: Split keeps empty entries, and Note.Pitch
        // throws on an empty name.
        var names = sigh.Split(' ');
        var notes = new Note[names.Length];
        // Four names start at 0, 0.24, 0.48 and 0.72 with strengths 0.85, 0.77, 0.69 and 0.61. The
        // last is held for 0.6 and so ends at 1.32; all but the first are slurred.
        for (var i = 0; i < notes.Length; i++)
            notes[i] = new Note(i * 0.24, i < notes.Length - 1 ? 0.22 : 0.6, Note.Pitch(names[i]), 0.85 - 0.08 * i, i > 0);
        // The snore enters at 1.2, under the end of the last note, and the whistle at 1.6, just
        // before the snore is over at 1.62. Both times are fixed and fit four notes. A bigger
        // sleeper flaps slower: size 0.9 gives about 33, size 1.1 about 27.
        return Wind.Tuba.Play(dice, notes)
            .Add(new Throat((0, Vowel.Uh), (1, Vowel.Oh)) { Size = size }.Snore(dice, 0.42, 30 / size, Curve.Swells((0, 0), (0.22, 1), (0.42, 0))), 1.2, 1)
            .Add(Sound.Tone(0.36, Curve.Swells((0, 620), (0.12, 790), (0.36, 560)), Curve.Swells((0, 0), (0.1, 1), (0.36, 0))), 1.6, -17)
            .Room(0.45, -13);
    }

    /// <summary>
    /// The stroke goes through Body before callers place it, and held is how they fit a chord to
    /// its beat, from 0.15 for a short one to 1.2 for the last in Win.
    /// </summary>
    private static Sound Strum(Dice dice, string chord, double held) => Ukulele.Body(Ukulele.Stroke(dice, chord, "D", 0.85, held));

    /// <summary>Two sticks on a skin, ever louder.</summary>
    private static Sound Roll(Dice dice, double seconds)
    {
        var sound = new Sound(seconds);
        // Strength climbs from 0.25 towards 0.85. It must stay above zero because Tek takes its
        // logarithm; it also brightens the pat in each stroke. The gaps vary around 0.042 seconds,
        // so the count of strokes is not fixed.
        for (var time = 0.0; time < seconds; time += dice.Vary(0.042, 0.08))
            sound.Add(Drum.Tek(dice, 260, 0.25 + 0.6 * time / seconds), time, -5);
        return sound;
    }

    /// <summary>
    /// The crate lands twice: at once, then softer and higher after hop seconds. For 185 Hz the
    /// boxes sound at 185 and about 250, the thuds at about 102 and 120. Higher crates get a
    /// shorter hop, as small things bounce quicker.
    /// </summary>
    private static Sound Crate(Dice dice, double hz, double hop) =>
        Struck.Box(dice, hz, 0.16).Add(Soft.Thud(dice, hz * 0.55, 0.16), 0, 4)
            .Add(Struck.Box(dice, hz * 1.35, 0.09), hop, -6).Add(Soft.Thud(dice, hz * 0.65, 0.08), hop, -4).Add(Struck.Tin(dice, 1150, 0.07), 0.01, -15).Room(0.18, -15);

    /// <summary>
    /// The plop comes first, the notes follow at 0.03 and 0.09 while it still sounds. The second
    /// name should be the higher one, so that each gift rises.
    /// </summary>
    private static Sound Gift(Dice dice, string first, string second) =>
        Soft.Plop(dice, 360, 0.07, 2).Gain(-2).Add(Struck.MusicBox(dice, Note.Pitch(first), 0.6), 0.03).Add(Struck.MusicBox(dice, Note.Pitch(second), 0.7), 0.09, 0).Room(0.25, -14);
}
