using System.Globalization;
using System.Xml;
using System.Xml.Linq;

namespace Engine;

/// <summary>An XML resource that knows where each of its elements was written.</summary>
internal sealed class XmlFile
{
    XmlFile(string file, XElement root) => (File, Root) = (file, root);

    /// <summary>The file's path below the content folder, with its extension.</summary>
    public string File { get; }
    public XElement Root { get; }
    public string RootName => Root.Name.LocalName;

    /// <summary>Parses a file; null, with an error line, when it is not well-formed.</summary>
    public static XmlFile? Parse(string file, byte[] bytes)
    {
        try
        {
            using var reader = XmlReader.Create(new MemoryStream(bytes), new() { DtdProcessing = DtdProcessing.Prohibit });
            return new(file, XElement.Load(reader, LoadOptions.SetLineInfo));
        }
        catch (XmlException e)
        {
            EngineConsole.Error($"{file}:{e.LineNumber}: {e.Message}");
            return null;
        }
    }

    public void Error(XObject at, string text) => EngineConsole.Error($"{PlaceOf(at)}: {text}");

    string PlaceOf(XObject at)
    {
        var line = LineOf(at);
        var top = at as XElement ?? at.Parent!;
        while (top.Parent != null && top.Parent != Root) top = top.Parent;
        // Where fragments were joined, a note before each part tells its file and the line that the note stands in.
        for (var node = top.PreviousNode; node != null; node = node.PreviousNode)
            if (node is XProcessingInstruction { Target: "part" } note)
            {
                var blank = note.Data.IndexOf(' ');
                return $"{note.Data[(blank + 1)..]}:{int.Parse(note.Data.AsSpan(0, blank), CultureInfo.InvariantCulture) + line - LineOf(note)}";
            }
        return $"{File}:{line}";
    }

    static int LineOf(XObject at) => ((IXmlLineInfo)at).LineNumber;
}
