namespace Quorin;

/// <summary>Reads a text with [sections], key=value lines and comments after ";". Names may repeat: searches find the first one.</summary>
public class IniData
{
    public class Section(string name)
    {
        public string Name => name;

        public List<KeyValuePair<string, string>> KeyValues { get; } = [];
    }

    public IniData() { }

    public IniData(string content) => Load(content);

    public List<Section> Sections { get; } = [];

    /// <summary>Reads a file; null when it does not exist.</summary>
    public static IniData? LoadFromFile(string path) => File.Exists(path) ? new(File.ReadAllText(path)) : null;

    public static string RemoveComment(string line) => line.Split(';', 2)[0];

    public static bool IsSection(string line) => ExtractSectionName(line).Length > 0;

    /// <summary>The name in a line such as "[name]"; empty when the line is no section header.</summary>
    public static string ExtractSectionName(string line) => line is ['[', .. var name, ']'] ? name.Trim() : "";

    public static bool IsKeyValue(string line) => line.IndexOf('=') is > 0 and var sign && sign < line.Length - 1;

    /// <summary>Splits a line into key and value; both are null when the line is no such pair.</summary>
    public static KeyValuePair<string?, string?> ExtractKeyValue(string line) =>
        IsKeyValue(line) && line.Split('=', 2, StringSplitOptions.TrimEntries) is [var key, var value] ? new(key, value) : default;

    /// <summary>Reads a text and replaces all sections. Invalid lines are skipped with a warning.</summary>
    public void Load(string content)
    {
        Sections.Clear();
        foreach (var line in content.Split('\r', '\n').Select(raw => RemoveComment(raw).Trim()))
        {
            if (IsSection(line)) Sections.Add(new(ExtractSectionName(line)));
            else if (line.Length > 0) AddPair(line);
        }
    }

    public Section? FindSection(string name) => Sections.Find(section => section.Name == name);

    /// <summary>The value of "section.key", or null. The key may contain more dots, the section none.</summary>
    public string? FindKey(string fullName) =>
        fullName.Split('.', 2) is [var section, var key] ? FindSection(section)?.KeyValues.Find(pair => pair.Key == key).Value : null;

    void AddPair(string line)
    {
        if (ExtractKeyValue(line) is not ({ Length: > 0 } key, { } value)) LogSystem.Warning("IniData.Load(): Invalid line: " + line);
        else if (Sections.Count == 0) LogSystem.Warning("IniData.Load(): Section required. Line: " + line);
        else Sections[^1].KeyValues.Add(new(key, value));
    }
}
