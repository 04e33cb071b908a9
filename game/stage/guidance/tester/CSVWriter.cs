namespace Varnok;

/// <summary>Collects a table column by column and writes it to a file. A wrong call is logged and returns false.</summary>
public class CSVWriter
{
    readonly List<string> head = [];
    readonly List<List<string>> tail = [];

    /// <summary>Adds a column.</summary>
    /// <param name="pos">The position of the new column; -1 for the end.</param>
    public bool AddLine(string name, int pos = -1)
    {
        if (head.Contains(name)) return Refuse($"Line Head {name} is Already Added");
        if (pos < -1 || pos > head.Count) return Refuse($"Add Line Failed. max line = {head.Count} / insert line = {pos}");
        if (pos == -1) pos = head.Count;
        head.Insert(pos, name);
        tail.Insert(pos, []);
        return true;
    }

    public bool RemoveLine(string name) => head.Contains(name) ? RemoveLine(head.IndexOf(name)) : Refuse($"Line Head {name} is not exists ");

    public bool RemoveLine(int index)
    {
        if (!IsWithin(index, head.Count)) return false;
        head.RemoveAt(index);
        tail.RemoveAt(index);
        return true;
    }

    public bool AddValue(string column, string value) => AddValue(head.IndexOf(column), value);

    public bool AddValue(int column, string value)
    {
        if (!IsWithin(column, head.Count)) return false;
        tail[column].Add(value);
        return true;
    }

    public bool InsertValue(string column, string value, int index) => InsertValue(head.IndexOf(column), value, index);

    public bool InsertValue(int column, string value, int index)
    {
        if (!IsWithin(column, head.Count) || !IsWithin(index, tail[column].Count)) return false;
        tail[column].Insert(index, value);
        return true;
    }

    /// <summary>Adds a row, with one value for each column.</summary>
    public bool AddSet(List<string> cells)
    {
        if (cells.Count != head.Count) return Refuse($"Field count is not match insert = {cells.Count} current = {head.Count}");
        foreach (var (column, cell) in tail.Zip(cells)) column.Add(cell);
        return true;
    }

    /// <summary>Fills up all columns to the length of the longest one.</summary>
    public void Fill()
    {
        var rows = tail.Select(column => column.Count).DefaultIfEmpty().Max();
        foreach (var column in tail) column.AddRange(Enumerable.Repeat("", rows - column.Count));
    }

    /// <summary>Writes the table to a file. Values aren't quoted, so they must not contain commas.</summary>
    public void Write(string path)
    {
        Fill();
        var rows = Enumerable.Range(0, tail[0].Count).Select(row => string.Join(',', tail.Select(column => column[row])));
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(path))!);
        File.WriteAllLines(path, [string.Join(',', head), .. rows, ""]);
    }

    public void CleanUp()
    {
        head.Clear();
        tail.Clear();
    }

    static bool IsWithin(int index, int count) => index >= 0 && index < count || Refuse($"index {index} is out of lange");

    static bool Refuse(string reason)
    {
        EngineConsole.Info(reason);
        return false;
    }
}
