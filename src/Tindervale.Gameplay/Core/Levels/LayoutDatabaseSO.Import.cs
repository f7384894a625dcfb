/*
 * Fills the layout list from text files, one layout per file. ParseLocalLayouts runs
 * TryParseLayouts over the files and passes the result to ApplyParsedLayouts, which also rebuilds
 * the lookup. Nothing is handed over until every file has passed TryParseLayout, so a failure
 * halfway leaves the present layouts in place.
 */
using System.Diagnostics.CodeAnalysis;
using Tindervale.Engine.Core;
using Tindervale.Engine.Services;

namespace Tindervale.Gameplay.Core.Levels;

// Imports the layouts from one text file each.
public sealed partial class LayoutDatabaseSO
{
    public List<TextAsset> layoutJsonFiles = [];

    public IReadOnlyList<TextAsset> LayoutJsonFiles => layoutJsonFiles;

    /// <summary>All layouts of the files in order, or none at all when one file is bad.</summary>
    public static bool TryParseLayouts(
        IReadOnlyList<TextAsset?> jsonFiles, [NotNullWhen(true)] out List<FieldLayoutConfigData>? parsedLayouts)
    {
        parsedLayouts = null;
        var layouts = new List<FieldLayoutConfigData>();
        for (var i = 0; i < jsonFiles.Count; i++)
        {
            // The index goes along for the log, since a missing file has no name to report.
            if (!TryParseLayout(jsonFiles[i], i, out var layout)) return false;
            layouts.Add(layout);
        }

        parsedLayouts = layouts;
        return true;
    }

    /// <summary>Replaces the layouts by those of the files; bad files change nothing.</summary>
    public void ParseLocalLayouts()
    {
        // A null or empty file list parses to zero layouts, which then replace the present ones.
        if (TryParseLayouts(layoutJsonFiles ?? [], out var parsed)) ApplyParsedLayouts(parsed);
    }

    private static bool TryParseLayout(TextAsset? file, int index, [NotNullWhen(true)] out FieldLayoutConfigData? layout)
    {
        layout = null;
        if (!file.IsAlive())
        {
            Log.Error(FormattableString.Invariant($"LayoutDatabaseSO has a null TextAsset reference at index {index}. Old data was kept."));
            return false;
        }

        try
        {
            layout = RecordJson.Read<FieldLayoutConfigData>(file.Text);
        }
        catch (ArgumentException e)
        {
            // The layout stays null here, so the check below logs the file's name and fails the
            // import. Only ArgumentException is caught; other exceptions reach the caller.
            Log.Exception(e, file);
        }

        if (layout is null)
        {
            Log.Error($"LayoutDatabaseSO failed to parse layout file '{file.Name}'. Old data was kept.", file);
            return false;
        }

        // Duplicate ids pass this check; the lookup rebuild settles them.
        if (string.IsNullOrWhiteSpace(layout.fieldLayoutId))
        {
            Log.Error($"LayoutDatabaseSO parsed layout file '{file.Name}' without fieldLayoutId. Old data was kept.", file);
            return false;
        }

        layout.availableWeaponIds ??= [];
        return true;
    }
}
