/*
 * Turns strings of chords, notes and beats into the finished stereo loop for the boss. Play lays
 * each string on a named track of one Band at its starting bar, then seats the tracks on a Stage,
 * and calls Finish last because it works on the sum of all seats. The sections start at bars 0, 8,
 * 16, 24 and 28 and fill 36 bars. If one of them changes length, the later starts and the bar
 * total must change with it.
 */
using Tindervale.Sounds.Instruments;
using Tindervale.Sounds.Signal;

namespace Tindervale.Sounds.Music;

/// <summary>
/// Something big has got up: a clarinet tiptoes through the yawn in G minor, a clock ticks, and a lullaby fails to work.
/// </summary>
public static class BossMusic
{
    private const string Creep = "Gm | Gm | Cm | D7 | Gm | Eb | Cm D7 | Gm";
    private const string Lullaby = "Eb | Bb | Cm | Gm | Eb | Bb | Cm | D7";
    private const string Dread = "Gm | Ab | D7 | D7";

    /// <summary>
    /// The tune of CreepClarinet two octaves lower, D4 Bb4 becoming D2 Bb2, with changes in bars 4,
    /// 6 and 8. The bar sign at the end of the first line keeps bars 4 and 5 apart; Grid throws on
    /// a bar that does not have eight steps.
    /// </summary>
    private const string CreepTuba =
        "D2 - Bb2 - - ~A2 ~Ab2 ~G2 | ~G2 - . D2 . D2 E2 F#2 | G2 - Eb3 - - ~D3 ~Db3 ~C3 | ~D3 - . A2 . F#2 . D2 |" +
        "D2 - Bb2 - - ~A2 ~Ab2 ~G2 | Eb3 - - - . Bb2 . G2 | C3 - Eb3 - D3 - F#2 - | G2 - . . G2 . . .";

    private const string StepsTuba =
        "G2 . . . D2 . . . | G2 . . . Bb2 . A2 . | C3 . . . G2 . . . | D3 . . . A2 . F#2 . |" +
        "G2 . . . D2 . . . | Eb3 . . . Bb2 . . . | C3 . G2 . D3 . F#2 . | G2 . D2 . G2 . . .";

    private const string LullabyTuba =
        "Eb3 - - - - - ~D3 - | Bb2 - - - - - ~A2 - | C3 - - - - - ~Bb2 - | G2 - - - - - . . |" +
        "Eb3 - - - - - - - | Bb2 - - - - - . . | C3 - - - ~G2 - - - | D3 - - - ~A2 - ~D2 -";

    /// <summary>
    /// The last two bars climb by semitones from A2 to D3, with a note every four steps and then
    /// every two, so the push grows towards the return of the tune at bar 28.
    /// </summary>
    private const string DreadTuba = "G2 . . . G2 . . G2 | Ab2 . . . Ab2 . . Ab2 | A2 . . . Bb2 . . . | B2 . C3 . C#3 . D3 .";

    private const string CreepClarinet =
        "D4 - Bb4 - - ~A4 ~Ab4 ~G4 | ~G4 - . D4 . D4 E4 F#4 | G4 - Eb5 - - ~D5 ~Db5 ~C5 | ~D5 - . C5 . A4 ~F#4 ~D4 |" +
        "D4 - Bb4 - - ~A4 ~Ab4 ~G4 | Bb4 - ~G4 - . G4 ~Ab4 ~A4 | C5 - ~Eb5 - D5 - F#4 - | G4 - - - . . . .";

    /// <summary>
    /// Rests in bars 1, 3 and 5, where the tuba opens a phrase of the tune, and answers in between.
    /// </summary>
    private const string Giggles =
        ". . . . . . . . | . . Bb5 ~A5 . Bb5 ~A5 . | . . . . . . . . | . . C6 ~Bb5 . A5 ~F#5 . |" +
        ". . . . . . . . | . . Bb5 ~G5 . Bb5 ~Eb6 . | Eb5 - G5 - F#5 - A5 - | G5 - . . . . . .";

    private const string LullabyBells =
        "G5 - Bb5 - - - G5 - | F5 - - - D5 - - - | Eb5 - G5 - - - Eb5 - | D5 - - - - - . . |" +
        "G5 - Bb5 - - - Eb6 - | D6 - - - Bb5 - - - | C6 - Bb5 - A5 - G5 - | F#5 - - - A5 - . .";

    private const string Clock = "t . k . t . k .";
    private const string Stomp = "D . . . S . D? . | D . . D? S . k?/k? .";
    /// <summary>
    /// Three two-bar stomps and a two-bar close make eight bars. The last two steps are split, so
    /// their four signs start at 6, 6.5, 7 and 7.5.
    /// </summary>
    private const string Round = Stomp + "|" + Stomp + "|" + Stomp + "| D . . . S . D? . | D . S?/S? . S . T/T T/T";
    private const string Pulse = "D . . . . . . . | D? . . . . . D? .";
    private const string Alarm = "D D? D D? D D? D/D? D/D? | D/D? D/D? S S S/S S/S S/S S/S";

    public static Stage Play()
    {
        var band = new Band("Boss", beatsAMinute: 116, bars: 36, swing: 0.54);

        // A boss stands for about half a minute, so the clarinet and the lullaby come first.
        band.Strum("ukulele", 0, Creep, ". . D x . u D x");
        band.Strum("ukulele", 8, Lullaby, "1 - 3 - 2 - 4 -", 0.7);
        band.Strum("ukulele", 16, Creep, ". . D x . u D x");
        band.Strum("ukulele", 24, Dread, "d u? d? u? d? u? d? u?", 0.8);
        band.Strum("ukulele", 28, Creep, ". . d x . . d x");

        band.Blow("tuba", Wind.Tuba, 0, StepsTuba, 0.85);
        band.Blow("tuba", Wind.Tuba, 8, LullabyTuba, 0.65);
        band.Blow("tuba", Wind.Tuba, 16, CreepTuba);
        band.Blow("tuba", Wind.Tuba, 24, DreadTuba, 0.9);
        // The clarinet is silent from bar 24 on, so the tuba carries the tune alone to the end of
        // the loop.
        band.Blow("tuba", Wind.Tuba, 28, CreepTuba, 0.95);

        band.Blow("clarinet", Wind.Clarinet, 0, CreepClarinet);
        band.Blow("clarinet", Wind.Clarinet, 16, Giggles, 0.85);

        band.Chime("music box", 8, LullabyBells, fall: 1.6);

        band.Beat("clock", 0, 36, Clock, static (dice, sign, strength) => Drum.Spoons(dice, sign == "t" ? 1320 : 980, strength));
        band.Beat("drums", 0, 8, Round, BattleMusic.Hands);
        band.Beat("drums", 8, 8, Pulse, BattleMusic.Hands, 0.8);
        band.Beat("drums", 16, 8, Round, BattleMusic.Hands);
        band.Beat("drums", 24, 2, Pulse, BattleMusic.Hands);
        band.Beat("drums", 26, 2, Alarm, BattleMusic.Hands, 0.85);
        band.Beat("drums", 28, 8, Round, BattleMusic.Hands);
        // Bar 7 is the last before the lullaby, as bar 27 below is the last before the tune
        // returns. The sign falls on the fifth step, halfway through. Ring is given no length, so
        // the holds do not shape its sound.
        band.Beat("alarm", 7, 1, ". . . . a - - -", Ring);
        band.Beat("alarm", 27, 1, ". . . . a - - -", Ring);

        var stage = new Stage(band.Seconds);
        stage.Seat(Ukulele.Body(band.Track("ukulele")), -27, side: -0.35, far: -13);
        stage.Seat(band.Track("tuba"), -20.5, side: 0.05, far: -13);
        stage.Seat(band.Track("clarinet"), -23, side: 0.3, far: -9);
        stage.Seat(band.Track("music box"), -24, side: -0.3, far: -5);
        stage.Seat(band.Track("clock"), -34, side: 0.5, far: -12);
        // Level(6) is about 2, so a peak of 1 becomes tanh(2) / 2, about 0.48, while 0.1 hardly
        // changes. This comes before Seat, which measures the track as it is handed over.
        stage.Seat(band.Track("drums").Tape(6), -24, side: -0.08, far: -12);
        stage.Seat(band.Track("alarm"), -30, side: 0.45, far: -9);
        stage.Finish(-19.5);
        return stage;
    }

    /// <summary>
    /// Gain wants decibels: a strength of 0.8 gives about -1.9, and 1 leaves the sound as it is.
    /// </summary>
    private static Sound Ring(Dice dice, string sign, double strength) => Things.Alarm(dice, 1.05).Gain(20 * Math.Log10(strength));
}
