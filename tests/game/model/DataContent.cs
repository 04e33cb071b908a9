using System.Reflection;

namespace Varnok.Tests;

/// <summary>Runs the engine with tables that have only the rows which a test gives them.</summary>
public sealed class DataContent : GameFixture
{
    readonly EngineHost host;

    public DataContent()
    {
        var options = new HostOptions { Headless = true, PersistentFolder = Folder };
        options.ContentFolders.Add(Folder);
        host = new(options);
        foreach (var table in typeof(GameDB).GetFields(BindingFlags.Public | BindingFlags.Static).Select(field => field.FieldType))
            Rows(table.Name[..^"Table".Length], "");
    }

    protected override void Stop() => host.Dispose();

    /// <summary>Replaces a table's rows. The given columns come first, and all others are empty or 0.</summary>
    public DataContent Rows(string table, string columns, params string[] rows) => Text($"CSV/{table}/{table}.csv", Csv(table, columns, rows));

    /// <summary>A table file with the given columns first, and all others empty or 0.</summary>
    public static string Csv(string table, string columns, params string[] rows)
    {
        var fields = typeof(GameDB).GetField(table + "Table")!.FieldType.BaseType!.GetGenericArguments()[0]
            .GetFields(BindingFlags.Public | BindingFlags.Instance | BindingFlags.DeclaredOnly).ToDictionary(field => field.Name, field => field.FieldType);
        var named = columns.Split(',', StringSplitOptions.RemoveEmptyEntries);
        string[] all = [.. named, .. fields.Keys.Except(named)];
        var rest = string.Concat(all[named.Length..].Select(name => "," + Blank(fields[name])));
        return string.Join('\n', ["ID," + string.Join(',', all), "TYPE," + string.Join(',', all.Select(name => Word(fields[name]))), .. rows.Select(row => row + rest)]);
    }

    /// <summary>Writes a table with exactly these lines.</summary>
    public DataContent File(string table, string names, string types, params string[] rows) => Text($"CSV/{table}/{table}.csv", string.Join('\n', [names, types, .. rows]));

    public DataContent Text(string file, string text)
    {
        Write(file, text);
        return this;
    }

    public bool Load() => GameDB.Reload();

    static string Blank(Type type) => type == typeof(int) || type == typeof(float) ? "0" : type == typeof(DateTime) ? "0001-01-01" : "";

    static string Word(Type type) => type.IsEnum ? "Enum.Varnok." + type.Name : type.Name switch
    {
        "Int32" => "int",
        "Single" => "float",
        "Boolean" => "bool",
        "DateTime" => "DateTime(UTC)",
        "List`1" => "List<string>",
        _ => "string"
    };
}
