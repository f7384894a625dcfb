/*
 * Picks a command from the arguments and turns SVG drawings into a PNG sheet, a composed scene, an
 * icon or printed measurements. Patterns go through Files, which searches the folder found by
 * FindArt. The drawings then go to Write, which lays them out in rows, or to WriteBag, which sets
 * them on a grid, while Paint hands a bare canvas to a method of World; these three end in Save.
 * The exit code is 0 after a command and 1 when the arguments fit none and the help is printed.
 */
using System.Globalization;
using System.IO.Enumeration;
using SkiaSharp;
using Tindervale.Art;

const string Help = """
    sheet OUT.png CELL PATTERN...   every pattern is a row of drawings, CELL pixels to a cell
    poses OUT.png CELL PATTERN...   every drawing is a row: at rest, aiming up, steeply up, down, to the right, hidden parts shown
    bag OUT.png CELL NAME@X,Y...    fighters side by side in the backpack, their first cell in column X and row Y from below
    steps OUT.png CELL PATTERN...   every monster is a row: standing, two steps, hit, casting, stunned
    battle OUT.png THEME            the field of a theme with its road, gate, backpack, and monsters on their way
    fight OUT.png THEME             the same in a busy moment, with shots, hits and traps
    menu OUT.png THEME              the menu's background and chapter picture of a theme, with figures on it
    rims PATTERN...                 how far each drawing reaches past its cells: left, top, right, bottom
    icon OUT.ico                    the drawing ui/app-icon as the program's icon for Windows

    Patterns name files in content/art without .svg: fighters/TheBoy-*, icons/type-*
    BACK=#B5D169 sets another background, WIDTH=2400 a wider sheet, HIDDEN=1 shows hidden parts.
    """;

var art = FindArt();
switch (args)
{
    case ["sheet", var file, var cell, .. var patterns]:
        // A cell is 100 drawing units, so CELL 50 gives a scale of 0.5. Here each pattern stays
        // one list and so one row, while poses and steps flatten their patterns and build one list
        // per file.
        Write(file, float.Parse(cell, CultureInfo.InvariantCulture) / 100,
            patterns.Select(p => Files(p).Select(f => new Drawing(f, new Pose(ShowHidden: Environment.GetEnvironmentVariable("HIDDEN") == "1"))).ToList()));
        break;
    case ["poses", var file, var cell, .. var patterns]:
        // The order makes the columns named in the help: at rest, arm at 40, 80 and -40 degrees,
        // mirrored, mirrored with the arm at 25, hidden parts shown.
        Pose[] poses = [default, new(40), new(80), new(-40), new(0, true), new(25, true), new(0, false, true)];
        Write(file, float.Parse(cell, CultureInfo.InvariantCulture) / 100,
            patterns.SelectMany(Files).Select(f => poses.Select(p => new Drawing(f, p)).ToList()));
        break;
    case ["bag", var file, var cell, .. var places]:
        WriteBag(file, float.Parse(cell, CultureInfo.InvariantCulture) / 100, places);
        break;
    case ["steps", var file, var cell, .. var patterns]:
        Write(file, float.Parse(cell, CultureInfo.InvariantCulture) / 100,
            patterns.SelectMany(Files).Select(f => World.Steps.Select(p => new Drawing(f, p)).ToList()));
        break;
    case ["battle", var file, var theme]:
        Paint(file, 720, 1240, new World(art, theme).DrawBattle);
        break;
    case ["fight", var file, var theme]:
        Paint(file, 720, 1240, new World(art, theme).DrawFight);
        break;
    case ["menu", var file, var theme]:
        Paint(file, 720, 1480, new World(art, theme).DrawMenu);
        break;
    case ["rims", .. var patterns]:
        foreach (var file in patterns.SelectMany(Files))
            Console.WriteLine($"{Path.GetFileNameWithoutExtension(file),-16} {Rims.Measure(new Drawing(file))}");
        break;
    case ["icon", var file]:
        IconFile.Write(file, new Drawing(Files("ui/app-icon").Single()));
        break;
    default:
        Console.WriteLine(Help);
        return 1;
}
return 0;

IEnumerable<string> Files(string pattern)
{
    // Matching sees the path below art without its last four characters and with forward slashes,
    // such as icons/type-a. The star matches slashes too, so a pattern can reach into subfolders.
    // Ordinal order puts a name ending in -10 before one ending in -2.
    var files = Directory.EnumerateFiles(art, "*.svg", SearchOption.AllDirectories)
        .Where(f => FileSystemName.MatchesSimpleExpression(pattern, Path.GetRelativePath(art, f)[..^4].Replace('\\', '/')))
        .Order(StringComparer.Ordinal).ToList();
    // No match is only reported: a sheet goes on with its other patterns, but First in WriteBag
    // and Single for the icon throw on the empty list.
    if (files.Count == 0)
        Console.Error.WriteLine($"Nothing is called {pattern}");
    return files;
}

void WriteBag(string file, float scale, string[] places)
{
    const int Columns = 7, Rows = 5, Rim = 20;
    // With the rim on both sides the picture is 740 by 540 units, so 370 by 270 pixels at a scale
    // of 0.5.
    using var surface = SKSurface.Create(new SKImageInfo((int)((Columns * 100 + 2 * Rim) * scale), (int)((Rows * 100 + 2 * Rim) * scale)));
    surface.Canvas.Clear(SKColor.Parse("#46315A"));
    using var pocket = new SKPaint { Color = SKColor.Parse("#553E6C"), IsAntialias = true };
    for (var x = 0; x < Columns; x++)
        for (var y = 0; y < Rows; y++)
            surface.Canvas.DrawRoundRect(SKRect.Create((x * 100 + Rim + 4) * scale, (y * 100 + Rim + 4) * scale, 92 * scale, 92 * scale), 17 * scale, 17 * scale, pocket);

    // Upper rows first, as the game draws them.
    foreach (var place in places.Select(p => p.Split('@', ',')).OrderByDescending(p => p[2]))
    {
        var drawing = new Drawing(Files(place[0]).First());
        var (column, row) = (int.Parse(place[1], CultureInfo.InvariantCulture), int.Parse(place[2], CultureInfo.InvariantCulture));
        // The drawing's own (0, 0) lands on the centre of the cell. Rows count upwards but the
        // canvas counts down: row 0 gives 500 - 50 + 20 = 470 units, row 4 gives 70.
        drawing.Draw(surface.Canvas, (column * 100 + 50 + Rim) * scale, ((Rows - row) * 100 - 50 + Rim) * scale, scale);
    }
    Save(surface, file);
}

static void Write(string file, float scale, IEnumerable<List<Drawing>> groups)
{
    const float Gap = 8;
    var setting = Environment.GetEnvironmentVariable("BACK");
    var back = SKColor.Parse(string.IsNullOrEmpty(setting) ? "#46315A" : setting);
    var limit = int.Parse(Environment.GetEnvironmentVariable("WIDTH") ?? "1600", CultureInfo.InvariantCulture);

    // Places are collected before anything is painted, because the surface needs its final size
    // when it is created.
    var places = new List<(Drawing Drawing, float X, float Y)>();
    float width = 0, bottom = 0;
    foreach (var group in groups)
    {
        float x = Gap, top = bottom;
        foreach (var drawing in group)
        {
            var size = drawing.Box.Size;
            // A drawing that would pass the limit starts a new line below the deepest one so far.
            // The first in a line is exempt, so one wider than the limit still gets a place and
            // widens the sheet.
            if (x > Gap && x + size.Width * scale > limit)
                (x, top) = (Gap, bottom);
            // Draw expects the position of the drawing's own (0, 0), so the box's corner is
            // subtracted: a box starting at -70 puts that point 70 units right of x.
            places.Add((drawing, x - drawing.Box.Left * scale, top + Gap - drawing.Box.Top * scale));
            x += size.Width * scale + Gap;
            width = MathF.Max(width, x);
            bottom = MathF.Max(bottom, top + Gap + size.Height * scale);
        }
    }

    using var surface = SKSurface.Create(new SKImageInfo((int)width, (int)(bottom + Gap)));
    surface.Canvas.Clear(back);
    foreach (var (drawing, x, y) in places)
        drawing.Draw(surface.Canvas, x, y, scale);
    Save(surface, file);
}

static void Paint(string file, int width, int height, Action<SKCanvas> draw)
{
    using var surface = SKSurface.Create(new SKImageInfo(width, height));
    draw(surface.Canvas);
    Save(surface, file);
}

static void Save(SKSurface surface, string file)
{
    using var image = surface.Snapshot();
    using var data = image.Encode(SKEncodedImageFormat.Png, 100);
    using var stream = File.Create(file);
    data.SaveTo(stream);
}

static string FindArt()
{
    // Climbing from the program's own folder, not the current directory, lets the tool be started
    // from anywhere.
    for (var folder = new DirectoryInfo(AppContext.BaseDirectory); folder != null; folder = folder.Parent)
        if (File.Exists(Path.Combine(folder.FullName, "content", "Content.props")))
            return Path.Combine(folder.FullName, "content", "art");
    throw new DirectoryNotFoundException("content/art");
}
