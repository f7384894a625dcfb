using System.Globalization;

namespace Tindervale.Desktop;

/// <summary>The program's switches. They serve automated runs.</summary>
internal sealed record Options
{
    public const string Help = """
        Tindervale [--data FOLDER] [--seconds N] [--picture FILE]
          --data FOLDER    keep saves and settings there
          --seconds N      quit after N seconds
          --picture FILE   save the last picture as PNG; with --seconds, no screen is needed
        The exit code is 1 if an error was logged.
        """;

    /// <summary>The data folder; null for the system's default.</summary>
    public string? Data { get; private init; }

    public double? Seconds { get; private init; }

    public string? Picture { get; private init; }

    /// <summary>Returns null if the arguments are invalid.</summary>
    public static Options? Parse(ReadOnlySpan<string> arguments)
    {
        var options = new Options();
        for (var i = 0; i < arguments.Length; i += 2)
        {
            if (i + 1 == arguments.Length) return null;
            var value = arguments[i + 1];
            switch (arguments[i])
            {
                case "--data":
                    options = options with { Data = value };
                    break;
                case "--picture":
                    options = options with { Picture = Path.GetFullPath(value) };
                    break;
                case "--seconds" when double.TryParse(value, NumberStyles.Float, CultureInfo.InvariantCulture, out var seconds) && seconds > 0:
                    options = options with { Seconds = seconds };
                    break;
                default:
                    return null;
            }
        }

        return options;
    }
}
