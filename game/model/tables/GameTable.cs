using System.Reflection;

namespace Varnok;

/// <summary>
/// A table of the game. The public fields of its row are the columns: a file must have a column of each field's name, with the
/// field's type written beneath.
/// </summary>
public abstract class GameTable<TRow> : TableLoader<TRow> where TRow : TableRow, new()
{
    static readonly Column[] columns =
        [.. typeof(TRow).GetFields(BindingFlags.Public | BindingFlags.Instance | BindingFlags.DeclaredOnly).Select(field => new Column(field))];

    static readonly string names = "ID," + string.Join(',', columns.Select(column => column.Name));
    static readonly string types = "TYPE," + string.Join(',', columns.Select(column => column.TypeWord));

    public bool LoadCSV(string resourcesPath) => LoadRows(resourcesPath, names, types, ReadRow);

    static TRow ReadRow(string[] cells)
    {
        var row = new TRow { Id = cells[0] };
        for (var i = 0; i < columns.Length; i++) columns[i].Read(cells[i + 1], row);
        return row;
    }

    sealed class Column(FieldInfo member)
    {
        readonly Func<string, object> read = TableCells.ReaderOf(member.FieldType);

        public string Name => member.Name;
        public string TypeWord => TableCells.WordOf(member.FieldType);

        public void Read(string cell, TRow row)
        {
            try
            {
                member.SetValue(row, read(cell));
            }
            catch (Exception e) when (e is FormatException or OverflowException)
            {
                throw new FormatException($"{Name}: {e.Message}", e);
            }
        }
    }
}

/// <summary>A row of a game table. Rows are read-only once the game has started.</summary>
public abstract class TableRow
{
    public string Id = "";
}
