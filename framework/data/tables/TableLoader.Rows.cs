namespace Quorin;

/// <summary>A table with its rows, by position and by id.</summary>
public class TableLoader<TRow> : TableLoader where TRow : class
{
    public List<TRow> Rows { get; } = [];

    /// <summary>The rows by id. If several rows have the same id, the first one counts.</summary>
    public Dictionary<string, TRow> IdMap { get; } = [];

    public int Count => Rows.Count;
    public TRow this[int index] => Rows[index];
    public TRow? this[string id] => Find(id);

    public TRow? Find(string id) => IdMap.GetValueOrDefault(id);
    public bool Contains(string id) => IdMap.ContainsKey(id);

    /// <summary>
    /// Reads all rows from a file and replaces the present ones. <paramref name="read"/> creates a row from its cells, which are in the
    /// order of <paramref name="firstLine"/>. It must not keep the array, which is reused for the next row.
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
            // Empty the array first: a line may end early, and would otherwise get cells of the line before.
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
