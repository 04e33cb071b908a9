namespace Quorin;

/// <summary>A table with its rows, in the order of the file and by id.</summary>
public class TableLoader<TRow> : TableLoader where TRow : class
{
    public List<TRow> Rows { get; } = [];

    /// <summary>The first row of each id.</summary>
    public Dictionary<string, TRow> IdMap { get; } = [];

    public int Count => Rows.Count;
    public TRow this[int index] => Rows[index];
    public TRow? this[string id] => Find(id);

    public TRow? Find(string id) => IdMap.GetValueOrDefault(id);
    public bool Contains(string id) => IdMap.ContainsKey(id);

    /// <summary>
    /// Replaces all rows. <paramref name="read"/> makes a row of its cells, which stand in the order of
    /// <paramref name="firstLine"/>; they are only valid during the call.
    /// </summary>
    protected bool LoadRows(string resourcesPath, string firstLine, string secondLine, Func<string[], TRow> read)
    {
        Rows.Clear();
        IdMap.Clear();
        if (LoadCSV(resourcesPath, firstLine, secondLine) is not { } lines) return false;

        var values = new string[OriginalColumnCount];
        var cells = new string[ColumnIndices.Count];
        foreach (var line in lines.AsSpan(2))
        {
            // A line may end early; its missing cells are empty, not those of the line before.
            Array.Fill(values, "");
            ParseLine(line, values);
            for (var i = 0; i < cells.Length; i++) cells[i] = values[ColumnIndices[i]];
            cells[0] = values[0];
            Add(cells[0], Read(cells));
        }
        return true;

        TRow Read(string[] cells)
        {
            try
            {
                return read(cells);
            }
            catch (FormatException e)
            {
                throw new FormatException($"{resourcesPath}, row {cells[0]}: {e.Message}", e);
            }
        }
    }

    void Add(string id, TRow row)
    {
        Rows.Add(row);
        if (!IdMap.TryAdd(id, row)) EngineConsole.Warning($"{GetType().Name}.LoadCSV(): Id Conflict: {id}");
    }
}
