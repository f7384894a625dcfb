/*
 * Turns strings of chords, notes and beats into the finished stereo loop for the menu. Play puts
 * each string on a named track of one Band: the verse at bar 0, its answer at 8, the bridge at 16,
 * the last verse at 24 and a four-bar close at 32, which makes 36. The tracks are then seated on a
 * Stage, and Finish follows once all of them are in. Strings that start together have to cover the
 * same bars and fit the same chords.
 */
using Tindervale.Sounds.Instruments;
using Tindervale.Sounds.Signal;

namespace Tindervale.Sounds.Music;

/// <summary>
/// Around the fire: a lazy tune for clarinet and ukulele in F. It begins with a yawn, up a sixth and slowly down
/// again; the battle and the bosses have the same yawn in minor.
/// </summary>
public static class MenuMusic
{
    private const string Verse = "F | Dm7 | Gm7 | C7 | F | D7 | Gm7 C7 | F";
    /// <summary>
    /// Differs from Verse only in bar 5, where Am7 replaces F; AnswerBass goes to A2 there to
    /// match.
    /// </summary>
    private const string Answer = "F | Dm7 | Gm7 | C7 | Am7 | D7 | Gm7 C7 | F";
    private const string Bridge = "Bb | Bbm | Am7 | D7 | Gm7 | G7 | C7 | C7";
    private const string Embers = "F6 | Bb | F6 | C7";

    private const string VerseBass =
        "F2 - - - C3 - - - | D3 - - - A2 - - - | G2 - - - D3 - - - | C3 - - - G2 - E2 - |" +
        "F2 - - - C3 - - - | D3 - - - A2 - F#2 - | G2 - D3 - C3 - E3 - | F3 - C3 - F2 - . .";

    /// <summary>
    /// Bar 4 ends on Bb2, a semitone above the A2 that follows. VerseBass ends the same bar on E2,
    /// a semitone below its F2, so the two endings cannot be swapped without losing that step.
    /// </summary>
    private const string AnswerBass =
        "F2 - - - C3 - - - | D3 - - - A2 - - - | G2 - - - D3 - - - | C3 - - - G2 - Bb2 - |" +
        "A2 - - - E3 - - - | D3 - - - A2 - F#2 - | G2 - D3 - C3 - G2 - | F2 - C3 - F3 - - -";

    private const string BridgeBass =
        "Bb2 - - - - - F2 - | Bb2 - - - - - Db3 - | A2 - - - - - E3 - | D3 - - - - - F#2 - |" +
        "G2 - - - - - D3 - | G2 - - - - - B2 - | C3 - - - G2 - - - | C3 - G2 - E2 - G2 -";

    /// <summary>
    /// The last note, E2, leads up a semitone to the F2 that opens VerseBass, which is what follows
    /// when the loop comes round.
    /// </summary>
    private const string EmbersBass = "F2 - - - - - C3 - | Bb2 - - - - - F2 - | F2 - - - - - A2 - | C3 - - - G2 - E2 -";

    /// <summary>
    /// Holds count towards the note before them: C5 with one hold lasts two steps, and A5 with two
    /// holds lasts three. The slur that opens bar 2 ties the phrase across the bar line.
    /// </summary>
    private const string VerseTune =
        "C5 - A5 - - ~G5 ~F5 ~D5 | ~F5 - - - . A4 ~C5 ~D5 | F5 - D5 - - ~C5 ~Bb4 ~G4 | ~Bb4 - - - . G4 ~A4 ~Bb4 |" +
        "C5 - A5 - - ~G5 ~F5 ~D5 | ~F#5 - - - . D5 ~E5 ~F#5 | G5 - ~Bb5 ~A5 G5 - ~E5 - | F5 - - - - - . .";

    private const string AnswerTune =
        "C5 - A5 - - ~G5 ~A5 ~C6 | ~A5 - ~F5 - . F5 ~E5 ~D5 | D5 - Bb5 - - ~A5 ~Bb5 ~D6 | ~Bb5 - ~G5 - . E5 ~F5 ~G5 |" +
        "A5 - - ~G5 ~E5 - C5 - | F#5 - - ~A5 ~C6 - ~A5 - | Bb5 ~A5 ~G5 - E5 ~F5 ~G5 - | F5 - - - . . . .";

    private const string BridgeBells =
        "D6 - - - C6 - Bb5 - | Db6 - - - C6 - Bb5 - | C6 - - A5 - - E5 - | F#5 - A5 - C6 - - - |" +
        "Bb5 - - - A5 - G5 - | B5 - - - A5 - G5 - | G5 - A5 - Bb5 - - - | Bb5 - G5 - E5 - . .";

    /// <summary>
    /// Long low notes under the music box, which has the tune here. The clarinet moves more in bars
    /// 4 and 8, and its last Bb4 leads up to the C5 that opens LastTune.
    /// </summary>
    private const string BridgeAnswer =
        "F4 - - - - - ~D4 - | ~F4 - - - - - ~Db4 - | ~E4 - - - - - . . | . . D4 - ~E4 - ~F#4 - |" +
        "~G4 - - - - - ~D4 - | ~F4 - - - - - ~D4 - | ~E4 - - - ~G4 - - - | . . E4 ~F4 ~G4 - ~Bb4 -";

    /// <summary>
    /// The first five bars are those of VerseTune, so a change to the opening belongs in both.
    /// </summary>
    private const string LastTune =
        "C5 - A5 - - ~G5 ~F5 ~D5 | ~F5 - - - . A4 ~C5 ~D5 | F5 - D5 - - ~C5 ~Bb4 ~G4 | ~Bb4 - - - . G4 ~A4 ~Bb4 |" +
        "C5 - A5 - - ~G5 ~F5 ~D5 | ~F#5 - - - . A5 ~G5 ~F#5 | G5 - ~Bb5 ~D6 ~C6 - ~E5 - | F5 - - - - - - .";

    /// <summary>
    /// Keeps the rhythm and slurs of LastTune step for step, so the two must be edited together. It
    /// often lies a third below, as A4 under C5, and closes a sixth below, A4 under F5.
    /// </summary>
    private const string LastSecond =
        "A4 - F5 - - ~E5 ~D5 ~Bb4 | ~D5 - - - . F4 ~A4 ~Bb4 | D5 - Bb4 - - ~A4 ~G4 ~D4 | ~G4 - - - . E4 ~F4 ~G4 |" +
        "A4 - F5 - - ~E5 ~D5 ~Bb4 | ~D5 - - - . F#5 ~E5 ~D5 | Bb4 - ~D5 ~G5 ~E5 - ~Bb4 - | A4 - - - - - - .";

    private const string EmbersBells = ". . . . C6 - A5 - | . . . . D6 - Bb5 - | . . . . C6 - A5 - | . . G5 - Bb5 - - -";
    private const string Glints = ". . . . . . . . | . . A5 - C6 - . . | . . . . . . . . | . . G5 - Bb5 - . .";

    public static Stage Play()
    {
        var band = new Band("Menu", beatsAMinute: 102, bars: 36, swing: 0.58);

        band.Strum("ukulele", 0, Verse, "D - d u . u d u");
        band.Strum("ukulele", 8, Answer, "D - d u . u d u");
        band.Strum("ukulele", 16, Bridge, "1 - 3 4 2 - 3 4", 0.8);
        band.Strum("ukulele", 24, Verse, "D - d u . u d u", 1.1);
        band.Strum("ukulele", 32, Embers, "1 - 3 4 2 4 3 -", 0.8);

        band.Pluck("bass", PluckedString.Gut, 0, VerseBass);
        band.Pluck("bass", PluckedString.Gut, 8, AnswerBass);
        band.Pluck("bass", PluckedString.Gut, 16, BridgeBass, 0.85);
        band.Pluck("bass", PluckedString.Gut, 24, VerseBass);
        band.Pluck("bass", PluckedString.Gut, 32, EmbersBass, 0.8);

        band.Blow("clarinet", Wind.Clarinet, 0, VerseTune, 0.85);
        band.Blow("clarinet", Wind.Clarinet, 8, AnswerTune, 0.95);
        band.Blow("clarinet", Wind.Clarinet, 16, BridgeAnswer, 0.65);
        band.Blow("clarinet", Wind.Clarinet, 24, LastTune, 0.95);
        band.Blow("second clarinet", Wind.Clarinet, 24, LastSecond, 0.8);

        // Glints has four bars and Chime is given no bar count, so the string is doubled to span
        // the answer. The bar sign between the copies keeps their bars apart.
        band.Chime("music box", 8, Glints + "|" + Glints, 0.6);
        band.Chime("music box", 16, BridgeBells);
        band.Chime("music box", 32, EmbersBells, 0.7);

        band.Beat("shaker", 8, 8, ". . s . . . s s?", Shake);
        band.Beat("shaker", 24, 8, "s? . s s? s? . s s?", Shake);

        var stage = new Stage(band.Seconds);
        stage.Seat(Ukulele.Body(band.Track("ukulele")), -24.5, side: -0.3, far: -13);
        // The bass sends the least to the room: -22 dB is about 0.08 of its level, against 0.22
        // for the ukulele at -13.
        stage.Seat(band.Track("bass"), -25, side: 0, far: -22);
        stage.Seat(band.Track("clarinet"), -21, side: 0.22, far: -9);
        // A track of its own lets the second clarinet sit 6 dB under the first and further right.
        stage.Seat(band.Track("second clarinet"), -27, side: 0.5, far: -8);
        stage.Seat(band.Track("music box"), -26, side: -0.45, far: -7);
        stage.Seat(band.Track("shaker"), -38, side: 0.55, far: -12);
        stage.Finish(-21);
        return stage;
    }

    private static Sound Shake(Dice dice, string sign, double strength) => Drum.Shaker(dice, strength);
}
