using System.Collections;
using System.Text;

namespace Quorin;

/// <summary>Converts lists and dictionaries to JSON and back: {"List":[...]} and {"Keys":[...],"Values":[...]}.</summary>
public static class JsonUtilityEx
{
    class ListShell<T>
    {
        public List<T> List = [];
    }

    class DictionaryShell<TKey, TValue>
    {
        public List<TKey> Keys = [];
        public List<TValue> Values = [];
    }

    public static string ToJson<T>(List<T> list, bool prettyPrint) => EngineJson.ToJson(new ListShell<T> { List = list }, prettyPrint);

    public static string ToJson<TKey, TValue>(Dictionary<TKey, TValue> dictionary, bool prettyPrint) where TKey : notnull =>
        EngineJson.ToJson(new DictionaryShell<TKey, TValue> { Keys = [.. dictionary.Keys], Values = [.. dictionary.Values] }, prettyPrint);

    public static void SaveToJson<T>(List<T> list, string path, bool prettyPrint) => FileEx.WriteAllText(path, ToJson(list, prettyPrint));

    public static void SaveToJson<TKey, TValue>(Dictionary<TKey, TValue> dictionary, string path, bool prettyPrint) where TKey : notnull =>
        FileEx.WriteAllText(path, ToJson(dictionary, prettyPrint));

    public static List<T> ListFromJson<T>(string json) => EngineJson.FromJson<ListShell<T>>(json).List;

    public static IList ListFromJson(string json, Type elemType)
    {
        var shell = typeof(ListShell<>).MakeGenericType(elemType);
        return (IList)shell.GetField(nameof(ListShell<object>.List))!.GetValue(EngineJson.FromJson(json, shell))!;
    }

    /// <summary>Reads a dictionary; null when it has not as many values as keys. If a key is repeated, its first value counts.</summary>
    public static Dictionary<TKey, TValue>? DictionaryFromJson<TKey, TValue>(string json) where TKey : notnull
    {
        var shell = EngineJson.FromJson<DictionaryShell<TKey, TValue>>(json);
        if (shell.Keys.Count != shell.Values.Count)
        {
            EngineConsole.Error("JsonUtilityEx.DictionaryFromJson(): Key/Value count mismatched. Invalid format.");
            return null;
        }
        var dictionary = new Dictionary<TKey, TValue>(shell.Keys.Count);
        foreach (var (key, value) in shell.Keys.Zip(shell.Values))
            if (!dictionary.TryAdd(key, value))
                EngineConsole.Warning("JsonUtilityEx.DictionaryFromJson(): Key duplicated: " + key);
        return dictionary;
    }

    public static void FromJson<T>(string json, ref List<T> list) => list = ListFromJson<T>(json);

    /// <summary>Reads a list into an existing one, whose content it replaces.</summary>
    public static void FromJson<T>(string json, List<T> list)
    {
        var elements = ListFromJson<T>(json);
        list.Clear();
        list.AddRange(elements);
    }

    public static void FromJson<TKey, TValue>(string json, ref Dictionary<TKey, TValue>? dictionary) where TKey : notnull =>
        dictionary = DictionaryFromJson<TKey, TValue>(json);

    /// <summary>Reads a dictionary into an existing one, whose content it replaces.</summary>
    public static void FromJson<TKey, TValue>(string json, Dictionary<TKey, TValue> dictionary) where TKey : notnull
    {
        var pairs = DictionaryFromJson<TKey, TValue>(json);
        dictionary.Clear();
        foreach (var (key, value) in pairs ?? []) dictionary.Add(key, value);
    }

    /// <summary>Reads a list from a file. This and the next methods throw when the file does not exist.</summary>
    public static List<T> LoadListFromJson<T>(string path) => ListFromJson<T>(Read(path));
    public static IList LoadListFromJson(string path, Type elemType) => ListFromJson(Read(path), elemType);
    public static Dictionary<TKey, TValue>? LoadDictionaryFromJson<TKey, TValue>(string path) where TKey : notnull => DictionaryFromJson<TKey, TValue>(Read(path));
    public static void LoadFromJson<T>(string path, ref List<T> list) => FromJson(Read(path), ref list);
    public static void LoadFromJson<T>(string path, List<T> list) => FromJson(Read(path), list);
    public static void LoadFromJson<TKey, TValue>(string path, ref Dictionary<TKey, TValue>? dictionary) where TKey : notnull => FromJson(Read(path), ref dictionary);
    public static void LoadFromJson<TKey, TValue>(string path, Dictionary<TKey, TValue> dictionary) where TKey : notnull => FromJson(Read(path), dictionary);

    public static bool IsEscapingRequired(string str)
    {
        foreach (var c in str)
            if (c < ' ' || c is '"' or '\'' or '<' or '>' or '\\')
                return true;
        return false;
    }

    /// <summary>Escapes a text so that it can be part of JSON, even if that is inside a web page.</summary>
    public static string Escape(string? str, bool addDoubleQuotes)
    {
        if (str.IsNullOrEmpty()) return addDoubleQuotes ? "\"\"" : "";
        var escaped = IsEscapingRequired(str) ? EscapeCharacters(str) : str;
        return addDoubleQuotes ? $"\"{escaped}\"" : escaped;
    }

    static string EscapeCharacters(string str)
    {
        var text = new StringBuilder(str.Length + 16);
        foreach (var c in str)
            _ = c switch
            {
                '\b' => text.Append("\\b"),
                '\t' => text.Append("\\t"),
                '\n' => text.Append("\\n"),
                '\f' => text.Append("\\f"),
                '\r' => text.Append("\\r"),
                '"' => text.Append("\\\""),
                '\\' => text.Append("\\\\"),
                < ' ' or '\'' or '<' or '>' => text.Append($"\\u{(int)c:x4}"),
                _ => text.Append(c)
            };
        return text.ToString();
    }

    static string Read(string path) => FileEx.ReadAllText(path) ?? throw new FileNotFoundException("There is nothing to read at " + path, path);
}
