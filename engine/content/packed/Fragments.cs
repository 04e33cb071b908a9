using System.Text;
using System.Xml;
using System.Xml.Linq;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Engine;

/// <summary>
/// A resource may be written in several files, so that several people can add to it: "Text.board.csv" and "Text.shop.csv"
/// are fragments of "Text.csv". Joined are the rows of tables, the nodes of scenes and the entries of lists, in the order
/// of the file names; an id that stands in two files is an error.
/// </summary>
internal static class Fragments
{
    /// <summary>A file to join: its path below the content folder, and its bytes.</summary>
    public readonly record struct Part(string File, byte[] Bytes);

    static readonly string[] Joinable = [".csv", ".json", ".xml"];

    /// <summary>The file that a fragment belongs to: "CSV/Text.csv" for "CSV/Text.shop.csv"; other files belong to themselves.</summary>
    public static string WholeOf(string file)
    {
        var extension = Path.GetExtension(file);
        var dot = file.IndexOf('.', file.LastIndexOf('/') + 1);
        return Joinable.Contains(extension) ? file[..dot] + extension : file;
    }

    /// <summary>Joins the fragments of one file. Throws a <see cref="ContentException"/> when they don't fit together.</summary>
    public static byte[] Join(IEnumerable<Part> parts)
    {
        // Sorted without extensions, the whole file comes before its fragments.
        var sorted = parts.OrderBy(part => Path.ChangeExtension(part.File, null), StringComparer.Ordinal).ToArray();
        if (sorted.Length == 1)
            return sorted[0].Bytes;
        return Path.GetExtension(sorted[0].File) switch
        {
            ".csv" => JoinTables(sorted),
            ".json" => JoinJson(sorted),
            _ => JoinXml(sorted),
        };
    }

    static byte[] JoinTables(Part[] parts)
    {
        var ids = new IdList();
        var table = new StringBuilder();
        string? head = null;
        foreach (var part in parts)
        {
            var text = Text(part);
            int line = 1, at = 0, headEnd = 0;
            while (at < text.Length)
            {
                var start = at;
                var firstLine = line;
                at = EndOfRow(text, at, ref line);
                if (firstLine <= 2)
                    headEnd = at;
                else if (FirstCell(text.AsSpan(start, at - start)) is { Length: > 0 } id)
                    ids.Add(id, part.File, firstLine);
            }

            var columns = text[..headEnd].ReplaceLineEndings("\n").TrimEnd('\n');
            if (head == null)
                table.Append(head = columns).Append('\n');
            else if (columns != head)
                throw new ContentException(part.File, 1, $"the columns differ from those of {parts[0].File}");
            if (text[headEnd..].TrimEnd() is { Length: > 0 } rows)
                table.Append(rows).Append('\n');
        }
        return Encoding.UTF8.GetBytes(table.ToString());
    }

    // Line feeds inside quotes belong to a cell.
    static int EndOfRow(string text, int at, ref int line)
    {
        var quoted = false;
        while (at < text.Length)
        {
            var letter = text[at++];
            if (letter == '"')
                quoted = !quoted;
            if (letter != '\n')
                continue;
            line++;
            if (!quoted)
                break;
        }
        return at;
    }

    static string FirstCell(ReadOnlySpan<char> row)
    {
        var end = row[0] == '"' ? row[1..].IndexOf('"') + 2 : row.IndexOf(',');
        return (end < 0 ? row : row[..end]).Trim("\" \r\n").ToString();
    }

    static byte[] JoinJson(Part[] parts)
    {
        var ids = new IdList();
        JContainer? whole = null;
        foreach (var part in parts)
        {
            var list = ParseJson(part);
            foreach (var entry in list.Children())
                if (IdOf(entry) is { } id)
                    ids.Add(id, part.File, ((IJsonLineInfo)entry).LineNumber);
            if (whole == null)
                whole = list;
            else if (whole.Type != list.Type)
                throw new ContentException(part.File, 1, $"one of this file and {parts[0].File} is a list, the other a record");
            else
                whole.Add(list.Children());
        }
        return Encoding.UTF8.GetBytes(whole!.ToString(Newtonsoft.Json.Formatting.None));
    }

    static JContainer ParseJson(Part part)
    {
        try
        {
            // Texts that look like dates stay texts.
            using var reader = new JsonTextReader(new StringReader(Text(part))) { DateParseHandling = DateParseHandling.None };
            return JToken.Load(reader) as JContainer ?? throw new ContentException(part.File, 1, "neither a list nor a record");
        }
        catch (JsonReaderException e)
        {
            throw new ContentException(part.File, e.LineNumber, e.Message);
        }
    }

    static string? IdOf(JToken entry) => entry switch
    {
        JProperty property => property.Name,
        JObject record => record.Properties().FirstOrDefault(member => IsId(member.Name))?.Value.ToString(),
        _ => null,
    };

    // The texts are joined as they were written: with the note before each part, the reader's messages can count its lines.
    static byte[] JoinXml(Part[] parts)
    {
        var ids = new IdList();
        var whole = new StringBuilder();
        XName? name = null;
        foreach (var part in parts)
        {
            var root = ParseXml(part);
            AddIds(root, "", part.File, ids);
            if (name != null && root.Name != name)
                throw new ContentException(part.File, Line(root), $"<{root.Name}> cannot be joined to <{name}> of {parts[0].File}");

            var text = Text(part).ReplaceLineEndings("\n");
            var (start, end) = Inside(text, root);
            if (name == null)
                whole.Append(text.AsSpan(0, start).TrimEnd("/>")).Append('>');
            whole.Append($"<?part {text.AsSpan(0, start).Count('\n') + 1} {part.File}?>").Append(text, start, end - start);
            name = root.Name;
        }
        return Encoding.UTF8.GetBytes(whole.Append($"</{name!.LocalName}>").ToString());
    }

    /// <summary>Where the content of the root element begins and ends in the text.</summary>
    static (int Start, int End) Inside(string text, XElement root)
    {
        var at = 0;
        for (var line = 1; line < Line(root); line++)
            at = text.IndexOf('\n', at) + 1;
        at += ((IXmlLineInfo)root).LinePosition - 1;
        for (var quote = '\0'; quote != '\0' || text[at] != '>'; at++)
            if (text[at] is '"' or '\'' && (quote == '\0' || quote == text[at]))
                quote = quote == '\0' ? text[at] : '\0';
        return text[at - 1] == '/' ? (at + 1, at + 1) : (at + 1, text.LastIndexOf("</", StringComparison.Ordinal));
    }

    static XElement ParseXml(Part part)
    {
        try
        {
            return XElement.Parse(Text(part), LoadOptions.PreserveWhitespace | LoadOptions.SetLineInfo);
        }
        catch (XmlException e)
        {
            throw new ContentException(part.File, e.LineNumber, e.Message);
        }
    }

    // <Node path="A"> only leads to a place: many may lead to the same one, and what they put there is compared.
    static void AddIds(XElement parent, string place, string file, IdList ids)
    {
        foreach (var child in parent.Elements())
            if (child.Attribute("path") is { } path)
                AddIds(child, place + path.Value + "/", file, ids);
            else if (child.Attributes().FirstOrDefault(member => IsId(member.Name.LocalName)) is { } id)
                ids.Add(place + id.Value, file, Line(child));
    }

    static int Line(XElement element) => ((IXmlLineInfo)element).LineNumber;

    static bool IsId(string member) =>
        member.Equals("id", StringComparison.OrdinalIgnoreCase) || member.Equals("key", StringComparison.OrdinalIgnoreCase) || member.Equals("name", StringComparison.OrdinalIgnoreCase);

    static string Text(Part part) => Encoding.UTF8.GetString(part.Bytes).TrimStart('\uFEFF');

    /// <summary>Throws when an id stands in two files. Within one it may repeat: some tables hold several rows for one thing.</summary>
    sealed class IdList
    {
        readonly Dictionary<string, (string File, int Line)> places = [];

        public void Add(string id, string file, int line)
        {
            if (!places.TryAdd(id, (file, line)) && places[id].File != file)
                throw new ContentException(file, line, $"\"{id}\" is already in {places[id].File}:{places[id].Line}");
        }
    }
}
