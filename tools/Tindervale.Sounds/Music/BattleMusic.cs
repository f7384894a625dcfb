/*
 * Renders a forty-bar piece in D minor and returns it as a mixed Stage. The constants hold the
 * score as text, eight signs to a bar with bar lines between. Play hands them to a Band together
 * with the bar where each starts, and the Band adds the sound to the track of that name. Beat
 * calls Hands and Shake back for the signs of its patterns. Only when all parts are written does
 * Play seat the tracks and finish the stage.
 */
using Tindervale.Sounds.Instruments;
using Tindervale.Sounds.Signal;

namespace Tindervale.Sounds.Music;

/// <summary>
/// The squad holds the road: the yawn of the menu in D minor, awake and on its feet, over hand drums that walk rather
/// than run.
/// </summary>
public static class BattleMusic
{
    private const string March = "Dm | Dm | G | Dm | F | C | Gm | A7";
    /// <summary>
    /// Two names share the seventh bar: Strum picks by step * 2 / 8, so strokes on steps 0 to 3
    /// take Gm and those from 4 on take A7. Each name must be a key of the ukulele's shapes.
    /// </summary>
    private const string Return = "Dm | Dm | G | Dm | Bb | C | Gm A7 | Dm";
    private const string Chorus = "Bb | C | F | Dm | Bb | C | A7 | A7";
    private const string Camp = "Dm | G | Dm | A7";

    /// <summary>
    /// The bar line closing the first string is needed, since the halves are joined directly and
    /// two bars would otherwise merge. Each bar opens on the root of its chord in March, so the two
    /// change together.
    /// </summary>
    private const string MarchBass =
        "D3 - . D3 - . A2 . | D3 - . D3 - . C3 . | G2 - . G2 - . D3 . | D3 - . D3 - . A2 . |" +
        "F2 - . F2 - . C3 . | C3 - . C3 - . G2 . | G2 - . G2 - . Bb2 . | A2 - . C#3 - . E3 .";

    private const string ReturnBass =
        "D3 - . D3 - . A2 . | D3 - . D3 - . C3 . | G2 - . G2 - . B2 . | D3 - . D3 - . C3 . |" +
        "Bb2 - . Bb2 - . F2 . | C3 - . C3 - . G2 . | G2 - Bb2 - A2 - C#3 - | D3 - . A2 - . D3 .";

    private const string ChorusBass =
        "Bb2 - - - F2 - Bb2 - | C3 - - - G2 - C3 - | F2 - - - C3 - F3 - | D3 - - - A2 - C3 - |" +
        "Bb2 - - - F2 - Bb2 - | C3 - - - G2 - C3 - | A2 - - - E3 - A2 - | A2 - - - C#3 - E3 -";

    private const string CampBass = "D3 . . D3 . F3 . D3 | G2 . . G2 . B2 . D3 | D3 . . D3 . F3 . D3 | A2 . . A2 . C#3 . E3";

    private const string MarchTune =
        "A4 - F5 - - ~E5 ~D5 ~C5 | D5 - . A4 . A4 C5 D5 | B4 - G5 - - ~F5 ~E5 ~D5 | F5 ~E5 ~D5 - . . . . |" +
        "A4 - F5 - - ~E5 ~F5 ~G5 | E5 - . C5 . C5 D5 E5 | F5 - ~D5 - Bb4 - ~D5 - | C#5 - ~E5 - A4 - . .";

    private const string ReturnTune =
        "D5 - A5 - - ~G5 ~F5 ~E5 | F5 - . D5 . D5 E5 F5 | G5 - B5 - - ~A5 ~G5 ~F5 | A5 ~G5 ~F5 - . D5 ~E5 ~F5 |" +
        "D5 - F5 - Bb5 - ~A5 ~G5 | G5 - ~E5 - C5 - D5 E5 | G5 ~F5 ~D5 - C#5 - ~E5 - | D5 - - - . . . .";

    /// <summary>
    /// A slur may cross a bar line, but a line cannot open with one: Blow stretches the note before
    /// it, and there would be none.
    /// </summary>
    private const string ChorusTune =
        "F5 - - - - ~D5 ~E5 ~F5 | ~G5 - - - - ~E5 ~F5 ~G5 | ~A5 - - - ~C6 - ~A5 - | ~F5 - - - - - . . |" +
        "D5 - - - - ~F5 ~E5 ~D5 | ~E5 - - - - ~G5 ~F5 ~E5 | ~C#5 - - - ~E5 - ~G5 - | ~A5 - - - - - . .";

    /// <summary>
    /// The bells strike only the odd steps, between the beats. With the swing of 0.52 these come
    /// about a hundredth of a second later than straight eighths.
    /// </summary>
    private const string ChorusBells =
        ". Bb5 . D6 . F6 . D6 | . C6 . E6 . G6 . E6 | . A5 . C6 . F6 . C6 | . A5 . D6 . F6 . D6 |" +
        ". Bb5 . D6 . F6 . D6 | . C6 . E6 . G6 . E6 | . A5 . C#6 . E6 . C#6 | . G5 . A5 . C#6 . E6";

    /// <summary>
    /// Lies below ReturnTune and shares its rhythm, except that it rests during the run-up that
    /// ends the fourth bar.
    /// </summary>
    private const string LastSecond =
        "F4 - D5 - - ~C5 ~Bb4 ~A4 | A4 - . F4 . F4 A4 Bb4 | D4 - B4 - - ~D5 ~C5 ~B4 | D5 ~C5 ~A4 - . . . . |" +
        "F4 - Bb4 - D5 - ~F5 ~D5 | E5 - ~C5 - G4 - Bb4 C5 | D5 - ~Bb4 - A4 - ~C#5 - | A4 - - - . . . .";

    /// <summary>
    /// Enters on step 4, just after the first three CampAnswers have ended, and leaves the fourth
    /// bar to their longer run.
    /// </summary>
    private const string CampCalls = ". . . . A5 . A5 . | . . . . B5 ~A5 ~G5 . | . . . . A5 . F5 . | . . . . . . . .";
    private const string CampAnswers = "D5 F5 A5 . . . . . | D5 G5 B5 . . . . . | D5 F5 A5 . . . . . | E5 G5 A5 C#6 . . . .";

    private const string Walk = "D T . T D . T k? | D T . T D k?/k? T .";
    private const string Turn = "D T . T D k?/k? T . | D T/T k?/k? T D/D S? S?/T T/T";
    /// <summary>
    /// Eight bars: three times the two of Walk, then Turn. Beat repeats whole patterns, so a length
    /// that does not divide the bars asked for would spill into the next section.
    /// </summary>
    private const string Round = Walk + "|" + Walk + "|" + Walk + "|" + Turn;
    private const string Stroll = "D . . k? T . . k? | D . k? . T . k?/k? T?";
    private const string Solo = "D T k?/k? T D T k?/k? T | D D . T k?/T k? S . | D T k?/k? T D T k?/k? T | D . S . D/D T/T S .";
    private const string Peas = "s? s? s s? s? s? s s?";
    private const string Chop = "D - x u - u x u?";

    public static Stage Play()
    {
        // The sections take 8, 8, 8, 4, 8 and 4 bars, which makes 40; bars also sets the length of
        // the tracks.
        var band = new Band("Battle", beatsAMinute: 114, bars: 40, swing: 0.52);

        band.Strum("ukulele", 0, March, Chop);
        band.Strum("ukulele", 8, Return, Chop);
        band.Strum("ukulele", 16, Chorus, "D - d u - u d u", 0.85);
        band.Strum("ukulele", 24, Camp, "x . x u . u x .", 0.8);
        band.Strum("ukulele", 28, Return, Chop, 1.05);
        band.Strum("ukulele", 36, Camp, "D - x u - u x u?", 0.9);

        band.Pluck("bass", PluckedString.Gut, 0, MarchBass);
        band.Pluck("bass", PluckedString.Gut, 8, ReturnBass);
        band.Pluck("bass", PluckedString.Gut, 16, ChorusBass);
        band.Pluck("bass", PluckedString.Gut, 24, CampBass, 0.9);
        band.Pluck("bass", PluckedString.Gut, 28, ReturnBass);
        band.Pluck("bass", PluckedString.Gut, 36, CampBass);

        band.Blow("clarinet", Wind.Clarinet, 0, MarchTune, 0.9);
        band.Blow("clarinet", Wind.Clarinet, 8, ReturnTune);
        band.Blow("clarinet", Wind.Clarinet, 16, ChorusTune, 0.85);
        band.Blow("clarinet", Wind.Clarinet, 28, ReturnTune);
        band.Blow("second clarinet", Wind.Clarinet, 28, LastSecond, 0.85);
        band.Blow("second clarinet", Wind.Clarinet, 36, CampCalls, 0.8);

        band.Chime("music box", 16, ChorusBells, 0.6, fall: 0.8);
        band.Chime("music box", 24, CampAnswers, 0.8, fall: 0.8);
        band.Chime("music box", 36, CampAnswers, 0.7, fall: 0.8);

        band.Beat("drums", 0, 16, Round, Hands);
        band.Beat("drums", 16, 8, Stroll, Hands, 0.9);
        band.Beat("drums", 24, 4, Solo, Hands);
        band.Beat("drums", 28, 8, Round, Hands);
        band.Beat("drums", 36, 4, Solo, Hands, 0.9);
        band.Beat("shaker", 8, 16, Peas, Shake);
        band.Beat("shaker", 28, 12, Peas, Shake);

        // Track creates a silent track for a name it does not know, so a misspelt one here drops
        // the instrument without an error.
        var stage = new Stage(band.Seconds);
        stage.Seat(Ukulele.Body(band.Track("ukulele")), -25, side: -0.32, far: -14);
        stage.Seat(band.Track("bass"), -25, side: 0, far: -24);
        stage.Seat(band.Track("clarinet"), -21.5, side: 0.2, far: -10);
        stage.Seat(band.Track("second clarinet"), -27, side: 0.5, far: -9);
        stage.Seat(band.Track("music box"), -28, side: -0.5, far: -8);
        stage.Seat(band.Track("drums").Tape(6), -23, side: 0.08, far: -13);
        stage.Seat(band.Track("shaker"), -36, side: 0.6, far: -14);
        stage.Finish(-21);
        return stage;
    }

    /// <summary>
    /// The sign is ignored; only its place and strength in the pattern count.
    /// </summary>
    private static Sound Shake(Dice dice, string sign, double strength) => Drum.Shaker(dice, strength);

    /// <summary>
    /// Anything but D, T and S, such as the k of the patterns, becomes a higher, weaker Tek.
    /// </summary>
    public static Sound Hands(Dice dice, string sign, double strength) => sign switch
    {
        "D" => Drum.Dum(dice, 92, strength),
        "T" => Drum.Tek(dice, 390, strength),
        "S" => Drum.Slap(dice, strength),
        _ => Drum.Tek(dice, 460, strength * 0.6),
    };
}
