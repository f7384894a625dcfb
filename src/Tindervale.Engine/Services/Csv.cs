using System.Text;

namespace Tindervale.Engine.Services;

/// <summary>
/// Tables as text, with commas between the cells. A cell in double quotes may hold commas and line ends, and two quotes
/// for one.
/// </summary>
public static class Csv
{
    /// <summary>Reads all rows, empty ones too. Returns false if the text ends within quotes.</summary>
    public static bool TryReadRows(string text, out List<List<string>> rows)
    {
        var table = rows = [];
        var row = new List<string>();
        var cell = new StringBuilder();
        var isQuoted = false;
        for (var i = 0; i < text.Length; i++)
        {
            var c = text[i];
            var isDoubled = i + 1 < text.Length && text[i + 1] == c;
            if (c == '"' && isQuoted && isDoubled)
            {
                cell.Append(c);
                i++;
            }
            else if (c == '"')
            {
                isQuoted = !isQuoted;
            }
            else if (isQuoted || c is not (',' or '\r' or '\n'))
            {
                cell.Append(c);
            }
            else
            {
                EndCell();
                if (c == ',') continue;
                EndRow();
                if (c == '\r' && i + 1 < text.Length && text[i + 1] == '\n') i++;
            }
        }

        if (cell.Length > 0 || row.Count > 0)
        {
            EndCell();
            EndRow();
        }

        return !isQuoted;

        void EndCell()
        {
            row.Add(cell.ToString());
            cell.Clear();
        }

        void EndRow()
        {
            table.Add(row);
            row = [];
        }
    }
}
