/*
 * Composes whole scenes from a theme's drawings on a canvas supplied by the caller. DrawBattle and
 * DrawFight paint from back to front, field, monsters, backpack, and the fight strews one set of
 * effects below the monsters and another above them; DrawMenu places guests on a chapter picture
 * instead. Everything but the shadows goes through Put, which loads a drawing once, keeps it in
 * _drawings and sets its own (0, 0) on the given point. The order of the calls is the only
 * layering, so moving one changes what covers what.
 */
using SkiaSharp;

namespace Tindervale.Art;

/// <summary>Puts a theme together as the game does: a field with monsters on their way, and a menu.</summary>
internal sealed class World(string art, string theme)
{
    /// <summary>
    /// Pixels per cell. Seven columns of 96 and a margin of 24 on both sides fill the 720 pixels
    /// that the battle canvas is wide.
    /// </summary>
    private const float Cell = 96;
    private const float Scale = Cell / 100;
    private const float Left = 24;
    private const float FieldBottom = 604;
    private const float BackpackBottom = 1172;

    /// <summary>What the walk, a hit, a cast and a stun do to a monster's parts.</summary>
    public static readonly Pose[] Steps =
    [
        default,
        new(Turns: new Dictionary<string, float> { ["leg-back"] = 14, ["leg-front"] = -14, ["arm-near"] = 5, ["arm-far"] = 3 }),
        new(Turns: new Dictionary<string, float> { ["leg-back"] = -14, ["leg-front"] = 14, ["arm-near"] = -5, ["arm-far"] = -3 }),
        new(Turns: new Dictionary<string, float> { ["head"] = -9, ["arm-near"] = -10, ["arm-far"] = -12 }),
        new(Turns: new Dictionary<string, float> { ["head"] = 5, ["arm-near"] = 35, ["arm-far"] = -24 }),
        new(Shown: "eyes-shut", Turns: new Dictionary<string, float> { ["head"] = 8, ["arm-near"] = 12, ["arm-far"] = 12 }),
    ];

    /// <summary>Tile, cell and degrees from the door to the gate.</summary>
    private static readonly (string Tile, int X, int Y, float Turn)[] s_road =
    [
        ("straight", 1, 4, 0), ("straight", 2, 4, 0), ("straight", 3, 4, 0), ("straight", 4, 4, 0), ("corner", 5, 4, 0),
        ("straight", 5, 3, 90), ("corner", 5, 2, 90), ("straight", 4, 2, 0), ("straight", 3, 2, 0), ("straight", 2, 2, 0),
        ("corner", 1, 2, 270), ("straight", 1, 1, 90), ("corner", 1, 0, 180), ("straight", 2, 0, 0), ("corner", 3, 0, 0),
    ];

    /// <summary>
    /// Places are in cells, with y counted upwards from the field's lowest row, and fractions set a
    /// monster slightly off the middle of its cell.
    /// </summary>
    private static readonly (string Name, float X, float Y, bool ToTheLeft)[] s_monsters =
    [
        ("dozer", 1.35f, 4.02f, false), ("teddy", 2.3f, 3.95f, false), ("syrup", 3.4f, 4.05f, false), ("shiver", 4.5f, 4, false),
        ("mattress", 5.05f, 3.1f, true), ("socket", 4.3f, 2, true), ("runner", 3.2f, 2.05f, true), ("duvet", 2.05f, 1.95f, true),
        ("bunk", 1, 1.1f, false), ("boss-clean", 2.2f, -0.05f, false),
    ];

    /// <summary>Effects of a busy moment: name, cell, degrees, scale; the first ones lie below the monsters.</summary>
    private static readonly (string Name, float X, float Y, float Turn, float Scale)[] s_ground =
    [
        ("field-GreenSnake", 2, 4, 0, 1), ("field-GreenSnake", 3, 4, 0, 1), ("field-Shotgun", 5, 3, 0, 1), ("field-Shaman", 3, 2, 0, 1), ("field-MrBlizzard", 1, 2, 0, 1),
        ("field-MrBlizzard", 1, 1, 0, 1), ("world-Mutant", 4.6f, 2, 0, 1), ("world-Molotov", 2.8f, 0, 0, 1),
    ];

    private static readonly (string Name, float X, float Y, float Turn, float Scale)[] s_air =
    [
        ("slowed", 1.35f, 4.45f, 0, .8f), ("status-slow", 1, 4.95f, 0, .8f), ("status-stun", 2.3f, 4.95f, 0, .8f), ("frozen", 4.5f, 4.15f, 0, 1), ("electrified", 4.3f, 2.2f, 0, 1),
        ("poisoned", 3.4f, 4.3f, 0, 1), ("hit-Physical", 2.2f, 2.2f, 0, 1), ("hit-crit", 3.3f, 2.3f, 0, .9f), ("kill", 6.1f, 3.6f, 0, 1), ("explosion", .4f, 2.6f, 0, 1),
        ("shot-TheBoy", 2, 1.2f, 10, 1), ("shot-Marine", 4.1f, 1.1f, -14, 1), ("shot-Marine", 4, .6f, -14, 1), ("shot-Iceman", 3.4f, 1.3f, 20, 1), ("shot-Chemist", 4.9f, 1.3f, -20, 1),
        ("shot-Tomahawk", 5.7f, 1.5f, -30, 1), ("shot-Sniper", 4.6f, .2f, -30, 1), ("shot-pillow", 5.4f, .3f, 150, 1), ("shot-Firefighter", 5.6f, 2.4f, 0, 1), ("lightning-1", 3.75f, 2.2f, 4, 1),
        ("bit-feather", 5.4f, 4.3f, 40, 1), ("bit-button-red", 6.5f, 4.1f, 0, 1), ("bit-coin", 6.4f, 3, 0, 1), ("bit-star", 2.6f, 2.7f, 0, 1),
    ];

    /// <summary>Where figures stand on every chapter picture, in its own units.</summary>
    private static readonly (string Name, float X, float Y, float Scale, bool Mirrored)[] s_guests =
    [
        ("menu/tent", -221, -104, 1.32f, false), ("menu/campfire", -61, -82, 1.1f, false),
        ("monsters/boss-disabler", 118, -118, 1.54f, true), ("monsters/dozer", 296, 8, 1.8f, true), ("monsters/teddy", 164, 46, 1.7f, true),
        ("fighters/Firefighter-1", -190, 46, 1.5f, true), ("fighters/TheBoy-1", 4, 68, 2, true),
    ];

    /// <summary>
    /// Keyed by name and pose hash, so repeated road tiles and crates are parsed once.
    /// </summary>
    private readonly Dictionary<string, Drawing> _drawings = [];

    public void DrawFight(SKCanvas canvas)
    {
        DrawField(canvas);
        Strew(canvas, s_ground);
        DrawMonsters(canvas);
        Strew(canvas, s_air);
        DrawBackpack(canvas);
    }

    public void DrawBattle(SKCanvas canvas)
    {
        DrawField(canvas);
        DrawMonsters(canvas);
        DrawBackpack(canvas);
    }

    private void DrawField(SKCanvas canvas)
    {
        // Plants on road cells are left out of the field: the tile at (1, 4) removes the part
        // plant-1-4. Names the field doesn't have are simply never met.
        Put(canvas, Theme("field"), Left, FieldBottom, Scale, without: [.. s_road.Select(r => $"plant-{r.X}-{r.Y}")]);
        // Half a cell is added to reach the middle: cell (1, 4) lies at x = 24 + 1.5 * 96 = 168
        // and y = 604 - 4.5 * 96 = 172.
        foreach (var (tile, x, y, turn) in s_road)
            Put(canvas, Theme("road-" + tile), Left + (x + .5f) * Cell, FieldBottom - (y + .5f) * Cell, Scale, turn: turn);
        // The start takes cell (0, 4), left of the first tile; the gate sits half a cell below the
        // field, under the last tile in column 3.
        Put(canvas, Theme("road-start"), Left + .5f * Cell, FieldBottom - 4.5f * Cell, Scale);
        Put(canvas, Theme("gate"), Left + 3.5f * Cell, FieldBottom + .5f * Cell, Scale);
    }

    private void DrawMonsters(SKCanvas canvas)
    {
        var step = 0;
        // Higher monsters come first, so that those further down overlap them.
        foreach (var (name, x, y, left) in s_monsters.OrderByDescending(m => m.Y))
        {
            var (px, py) = (Left + (x + .5f) * Cell, FieldBottom - (y + .5f) * Cell);
            Shade(canvas, px, py + 28 * Scale, name.StartsWith("boss", StringComparison.Ordinal) ? 78 : 36);
            // Taking the remainder by 3 keeps to the standing pose and the two steps, and varies
            // them between neighbours in drawing order: 1, 2, 0, 1 and so on.
            Put(canvas, "monsters/" + name, px, py, Scale, left, pose: Steps[++step % 3]);
        }
    }

    private void DrawBackpack(SKCanvas canvas)
    {
        Put(canvas, Theme("cloth"), Left, BackpackBottom, Scale);
        foreach (var (x, y) in new[] { (6, 4), (6, 3), (6, 2), (0, 4), (0, 3) })
        {
            // The crate goes first, since its label lies on the same point and would be covered
            // otherwise.
            Put(canvas, Theme("crate"), Left + (x + .5f) * Cell, BackpackBottom - (y + .5f) * Cell, Scale);
            Put(canvas, Theme(x == 6 ? "label-1" : "label-2"), Left + (x + .5f) * Cell, BackpackBottom - (y + .5f) * Cell, Scale);
        }
        foreach (var (name, x, y) in new[] { ("Marine-3", 1, 3), ("Iceman-1", 3, 2), ("Sniper-1", 0, 0), ("GreenSnake-1", 1, 0), ("Firefighter-1", 5, 0), ("TheBoy-1", 1, 1), ("TheBoy-2", 2, 1), ("TheBoy-4", 3, 4) })
            Put(canvas, "fighters/" + name, Left + (x + .5f) * Cell, BackpackBottom - (y + .5f) * Cell, Scale);
    }

    public void DrawMenu(SKCanvas canvas)
    {
        // X and Y are where the chapter picture's own (0, 0) lands on the canvas. Guests are
        // placed in that picture's units, so offsets and scales are multiplied by Size: TheBoy-1
        // at (4, 68) with scale 2 lands at (358.24, 676.08) with scale 1.12.
        const float X = 356, Y = 638, Size = .56f;
        Put(canvas, Theme("menu"), 0, 0, .5f);
        Put(canvas, Theme("chapter"), X, Y, Size);
        foreach (var (name, x, y, scale, mirrored) in s_guests)
        {
            // Two letters are needed to tell menu/ from monsters/; the tent and campfire get no
            // shadow. Fighters have theirs 42 units below their middle and monsters 29, before
            // scaling.
            if (name[0] != 'm' || name[1] != 'e')
                Shade(canvas, X + x * Size, Y + (y + (name[0] == 'f' ? 42 : 29) * scale) * Size, (name.Contains("boss") ? 92 : 42) * scale * Size);
            Put(canvas, name, X + x * Size, Y + y * Size, scale * Size, mirrored, without: ["mat", "tier"]);
        }
    }

    private void Strew(SKCanvas canvas, (string Name, float X, float Y, float Turn, float Scale)[] effects)
    {
        foreach (var (name, x, y, turn, scale) in effects)
            Put(canvas, "effects/" + name, Left + (x + .5f) * Cell, FieldBottom - (y + .5f) * Cell, scale * Scale, turn: turn);
    }

    private string Theme(string piece) => $"themes/{theme}/{piece}";

    /// <summary>
    /// A drawing whose file is missing is skipped silently, so a misspelt name shows only as a gap.
    /// The flag mirrored flips the whole drawing, unlike the one in Pose, which flips certain
    /// parts.
    /// </summary>
    private void Put(SKCanvas canvas, string name, float x, float y, float scale, bool mirrored = false, float turn = 0, Pose pose = default, string[]? without = null)
    {
        var path = Path.Combine(art, name + ".svg");
        if (!File.Exists(path))
            return;
        // The list in without is not part of the key, so within one World a name and pose must
        // always come with the same list; otherwise the first one loaded is reused.
        var key = name + pose.GetHashCode();
        if (!_drawings.TryGetValue(key, out var drawing))
            _drawings[key] = drawing = new Drawing(path, pose, without);
        canvas.Save();
        // The canvas applies these in reverse to the drawing: it is flipped first, then turned
        // about its own (0, 0), then moved to x, y.
        canvas.Translate(x, y);
        canvas.RotateDegrees(turn);
        canvas.Scale(mirrored ? -1 : 1, 1);
        drawing.Draw(canvas, 0, 0, scale);
        canvas.Restore();
    }

    /// <summary>
    /// Must be called before the figure is put, or the shadow would lie over it. The oval is 0.28
    /// times as high as wide.
    /// </summary>
    private static void Shade(SKCanvas canvas, float x, float y, float radius)
    {
        using var paint = new SKPaint { IsAntialias = true, Color = SKColor.Parse("#2A1A3A").WithAlpha(60) };
        canvas.DrawOval(x, y, radius, radius * .28f, paint);
    }
}
