/*
 * Builds the sounds of windows, messages and the tutorial, mostly by laying small knocks over a
 * Flap of moving air and cloth. The order of two pitches tells coming from going: opening climbs
 * and closing falls, both in the pop-up's flap and in the two blocks of a notification. Syllable
 * and Touch do the same job for the talking banner and the finger. These makers add no room, so a
 * recipe that wants one puts it at the end, over all of its layers.
 */
using Tindervale.Gameplay.Services.Audio;
using Tindervale.Sounds.Instruments;
using Tindervale.Sounds.Signal;

namespace Tindervale.Sounds.Effects;

/// <summary>Windows made of canvas and paper, small messages, and the hand that teaches.</summary>
public static class Screens
{
    /// <summary>
    /// A knock belongs near the end of its flap, when the cloth arrives: the pop-up opens for 0.14
    /// seconds and is struck at 0.1. Change the flap's length and the knock's time together.
    /// </summary>
    public static readonly Chapter Chapter = new(Level.Interface)
    {
        // The tent's flap.
        [ESound.UX_OpenScreen] = dice => Flap(dice, 500, 1700, 0.2).Add(Soft.Pat(dice, 650, 0.06), 0.13, -4),
        [ESound.UX_PopUp_OpenPopUp] = dice => Flap(dice, 700, 2300, 0.14).Add(Struck.Block(dice, 880, 0.05), 0.1, -5).Add(Struck.Box(dice, 440, 0.05), 0.1, -8),
        [ESound.UX_PopUp_ClosePopUp] = dice => Flap(dice, 2000, 600, 0.13).Add(Struck.Block(dice, 587, 0.05), 0.085, -5).Add(Soft.Pat(dice, 500, 0.05), 0.085, -2),

        [ESound.UX_Notification_Open] = dice => Struck.Block(dice, Note.Pitch("A5"), 0.08).Add(Struck.Block(dice, Note.Pitch("D6"), 0.09), 0.07, 1),
        [ESound.UX_Notification_Close] = dice => Struck.Block(dice, Note.Pitch("D6"), 0.07).Gain(-2).Add(Struck.Block(dice, Note.Pitch("A5"), 0.08), 0.06),

        // A pedlar puts his box on the table and rings.
        [ESound.UX_PopUp_OpenOffer] = dice =>
            Flap(dice, 600, 2000, 0.15).Add(Struck.Box(dice, 330, 0.1), 0.1, 0)
                .Add(Struck.Bell(dice, Note.Pitch("C7"), 0.5), 0.16, -8).Add(Struck.Bell(dice, Note.Pitch("F7"), 0.5), 0.25, -10).Room(0.25, -14),

        // Somebody blows to gather the camp.
        [ESound.UX_PopUp_OpenEventInvite] = dice =>
            Wind.Tuba.Play(dice, [new(0, 0.1, Note.Pitch("F3"), 0.8), new(0.12, 0.1, Note.Pitch("F3"), 0.75), new(0.24, 0.34, Note.Pitch("C4"), 0.95)])
                .Add(Flap(dice, 600, 2000, 0.16), 0, -10).Room(0.35, -13),

        // Propeller of paper, engine of rubber band: it comes, passes and is gone, its note sinking as it does.
        [ESound.UX_AirplaneFly] = dice =>
            Sound.Tone(1.5, Curve.Swells((0, 148), (0.5, 146), (0.95, 112), (1.5, 108)), Curve.Swells((0, 0), (0.72, 1), (1.5, 0)), 1.9).LowPass(2600)
                .Add(Soft.Whoosh(dice, Curve.Swells((0, 500), (0.72, 1900), (1.5, 450)), Curve.Swells((0, 0), (0.74, 1), (1.4, 0)), 1.5), 0, 1).Room(0.3, -15),

        // A banner with a face talks: four syllables of no language.
        [ESound.Turorial_DamageFlag_Say] = dice =>
            Syllable(dice, 235, Vowel.Uh, Vowel.Eh).Add(Syllable(dice, 290, Vowel.Oh, Vowel.Ah), 0.13)
                .Add(Syllable(dice, 250, Vowel.Ee, Vowel.Eh), 0.25, -1).Add(Syllable(dice, 330, Vowel.Ah, Vowel.Oh), 0.38).Room(0.15, -17),
        [ESound.Turorial_DamageFlag_Spawn] = dice =>
            Flap(dice, 500, 1500, 0.22).Add(Soft.Pat(dice, 1100, 0.07), 0.12, 0).Add(Soft.Pat(dice, 900, 0.07), 0.19, -3)
                .Add(Struck.Box(dice, 300, 0.1), 0.02, 2).Add(Soft.Thud(dice, 140, 0.1), 0.02, 0).Room(0.15, -17),

        [ESound.Turorial_Finger] = dice => Touch(dice, "F5"),
        [ESound.Turorial_Finger1] = dice => Touch(dice, "A5"),
        [ESound.Turorial_Finger2] = dice => Touch(dice, "G5"),
    };

    /// <summary>
    /// Every time in here is a share of seconds, so a longer flap keeps its shape; one of 0.2 is
    /// loudest at 0.11. The rustle lies at 1.8 times the middle of both pitches: 500 and 1700 give
    /// 1980 Hz.
    /// </summary>
    private static Sound Flap(Dice dice, double from, double to, double seconds) =>
        Soft.Whoosh(dice, Curve.Glides((0, from), (seconds, to)), Curve.Swells((0, 0), (seconds * 0.55, 1), (seconds, 0)), seconds, 1)
            .Add(Soft.Rustle(dice, seconds, (from + to) * 0.9, 500), 0, -6);

    /// <summary>
    /// A syllable lasts 0.125 seconds, and the banner starts them 0.12 to 0.13 apart, so they run
    /// together like speech. At 235 Hz the voice rises to 258.5 and falls to about 216.
    /// </summary>
    private static Sound Syllable(Dice dice, double hz, Vowel from, Vowel to) =>
        new Throat((0, from), (1, to)) { Size = 0.72, Breath = 0.1 }
            .Sing(dice, 0.125, Curve.Glides((0, hz), (0.05, hz * 1.1), (0.125, hz * 0.92)), Curve.Swells((0, 0), (0.02, 1), (0.08, 0.8), (0.125, 0)));

    /// <summary>
    /// The note waits 0.012 seconds, so that the fingertip is heard before it rings.
    /// </summary>
    private static Sound Touch(Dice dice, string note) =>
        Soft.Pat(dice, 900, 0.05).Add(Soft.Plop(dice, 340, 0.05, 1.4), 0, -5).Add(Struck.MusicBox(dice, Note.Pitch(note), 0.2), 0.012, -3);
}
