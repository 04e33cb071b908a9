using System.Globalization;

namespace Quorin;

/// <summary>
/// Reads a table that was written by a spreadsheet: a line of column names, a line of their types, then a line for each row. Columns that
/// the code does not ask for are skipped, wherever they are.
/// </summary>
public class TableLoader
{
    /// <summary>The position in the file of each column that the code asks for.</summary>
    public List<int> ColumnIndices { get; } = [];
    public int OriginalColumnCount { get; private set; }

    /// <summary>Reads all lines, including the two of the header; null when a column that the code asks for is missing.</summary>
    public string[]? LoadCSV(string resourcesPath, string firstLine, string secondLine)
    {
        var lines = ResourcesEx.LoadTextResource(resourcesPath).Split(Separator.LINE_SEPARATORS, StringSplitOptions.RemoveEmptyEntries);
        if (lines.Length >= 2 && BuildColumnIndex(lines, firstLine, secondLine)) return lines;
        EngineConsole.Error("TableLoaderBase.LoadCSV(): CSV Format Invalid: " + resourcesPath);
        return null;
    }

    public bool BuildColumnIndex(string[] lines, string firstLine, string secondLine)
    {
        var (expectedNames, expectedTypes) = (firstLine.Split(','), secondLine.Split(','));
        var (names, types) = (lines[0].Split(','), lines[1].Split(','));
        OriginalColumnCount = names.Length;
        ColumnIndices.Clear();
        for (var i = 0; i < expectedNames.Length; i++)
        {
            var column = Array.IndexOf(names, expectedNames[i]);
            if (column < 0 || column >= types.Length || types[column] != expectedTypes[i]) return false;
            ColumnIndices.Add(column);
        }
        return true;
    }

    /// <summary>
    /// Splits a line into cells. They end at commas, except inside quotes. A backslash protects the next character and stays in the text:
    /// whoever reads the column decides what it means. Elements of <paramref name="values"/> beyond the last cell are not changed.
    /// </summary>
    public static void ParseLine(string line, string[] values)
    {
        var (inQuotes, escape, afterEscapedQuote) = (false, false, false);
        var (begin, cell) = (0, 0);
        for (var i = 0; i < line.Length; i++)
        {
            var c = line[i];
            if (afterEscapedQuote && c == '"')
            {
                // A spreadsheet doubles the quote that follows a backslash.
                afterEscapedQuote = false;
                continue;
            }
            if (escape)
            {
                (escape, afterEscapedQuote) = (false, c == '"');
                continue;
            }
            afterEscapedQuote = false;
            if (c == '"') inQuotes = !inQuotes;
            else if (c == '\\') escape = true;
            else if (c == ',' && !inQuotes)
            {
                Store(i - 1);
                begin = i + 1;
            }
        }
        Store(line.Length - 1);

        void Store(int end)
        {
            if (cell < values.Length) values[cell] = ParseColumn(line, begin, end);
            cell++;
        }
    }

    /// <summary>Returns the cell between two positions, both included, without its quotes.</summary>
    public static string ParseColumn(string line, int begin, int end)
    {
        if (end < begin) return "";
        if (begin != end && line[begin] == '"' && line[end] == '"') (begin, end) = (begin + 1, end - 1);
        return line[begin..(end + 1)].Replace("\\\"\"", "\\\"", StringComparison.Ordinal);
    }

    /// <summary>Reads a whole number; throws when the cell holds anything else.</summary>
    public static int ReadInt(string str) => int.Parse(str, CultureInfo.InvariantCulture);
    public static float ReadFloat(string str) => float.Parse(str, CultureInfo.InvariantCulture);
    public static Vector2 ReadVector2(string str) => new(ReadFloats(str, 2));
    public static Vector3 ReadVector3(string str) => new(ReadFloats(str, 3));

    public static bool ReadBool(string str) => str.IsBoolTrueString();
    public static List<string> ReadStringList(string str) => [.. ReadPieces(str)];
    public static HashSet<string> ReadStringSet(string str) => [.. ReadPieces(str)];

    public static DateTime ReadDateTime(string str)
    {
        if (DateTime.TryParse(str, CultureInfo.InvariantCulture, out var time)) return time;
        EngineConsole.Error("TableLoader.ReadDateTime(): DateTime parsing failed: " + str);
        return DateTime.MinValue;
    }

    /// <summary>Reads a date and time, and converts it to UTC. A text without a time zone is taken for UTC.</summary>
    public static DateTime ReadDateTimeUtc(string str)
    {
        const DateTimeStyles styles = DateTimeStyles.AssumeUniversal | DateTimeStyles.AdjustToUniversal;
        if (DateTime.TryParse(str, CultureInfo.InvariantCulture, styles, out var time)) return time;
        EngineConsole.Error("TableLoader.ReadDateTimeUtc(): DateTime parsing failed: " + str);
        return DateTime.MinValue;
    }

    /// <summary>Reads an enum value: names in any case, joined by "|", or a number. An empty cell gives zero.</summary>
    public static T ReadEnum<T>(string str) where T : struct, Enum
    {
        if (str.IsNullOrEmpty()) return default;
        if (Enum.TryParse<T>(str.Replace('|', ','), ignoreCase: true, out var value)) return value;
        EngineConsole.Warning($"Invalid string for {typeof(T).Name}: {str}");
        return default;
    }

    static string[] SplitByBar(string str) => str.Split('|', StringSplitOptions.RemoveEmptyEntries);

    static float[] ReadFloats(string str, int count)
    {
        var pieces = SplitByBar(str);
        if (pieces.Length < count) throw new FormatException($"'{str}' holds fewer than {count} numbers.");
        return Array.ConvertAll(pieces[..count], ReadFloat);
    }

    // Trim after removing the empty pieces, so that a piece of blanks counts as an empty text.
    static IEnumerable<string> ReadPieces(string str) => SplitByBar(str).Select(piece => piece.Trim());
}
