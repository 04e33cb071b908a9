/*
 * Fills an object's members from an XML element, finding them through the MemberPlan of its type.
 * Apply treats child elements as lists or records and attributes as text; ReadRecord calls Apply
 * again for a nested record, so the depth follows the XML. Read converts text by the member's type
 * into a Reading, and Set reports its problem and assigns its value. Errors go to the XmlFile, and
 * reading goes on with the next member.
 */
using System.Collections;
using System.Xml.Linq;

namespace Engine;

/// <summary>Sets the members of components, records and data assets from XML: attributes are values, elements are records.</summary>
internal sealed class SettingReader(XmlFile file, NodePaths? nodes)
{
    /// <param name="own">The node that paths beginning with "./" start from.</param>
    public void Apply(object target, XElement element, SceneNode? own)
    {
        var plan = MemberPlan.Of(target.GetType());
        // Lists before values: a value may choose from a list.
        foreach (var records in element.Elements().GroupBy(record => record.Name.LocalName, StringComparer.OrdinalIgnoreCase))
            if (MemberOf(plan, records.Key, records.First()) is { } member)
                ReadRecords(target, member, records, own);

        foreach (var attribute in element.Attributes())
            if (MemberOf(plan, attribute.Name.LocalName, attribute) is { } member)
                Set(target, member, Read(member.Type, attribute.Value, own), attribute);
    }

    SettingMember? MemberOf(MemberPlan plan, string name, XObject at)
    {
        var member = plan.Find(name);
        if (member == null) file.Error(at, $"{plan.Type.Name} has no member {name}");
        return member;
    }

    void ReadRecords(object target, SettingMember member, IEnumerable<XElement> records, SceneNode? own)
    {
        // The records in the file are the whole list: they replace those that came with a used template.
        if (SettingTypes.ElementOf(member.Type) is { } kind)
        {
            // A bad record is reported and left out, so later ones move up.
            var values = new ArrayList();
            foreach (var record in records)
            {
                var read = ReadRecord(kind, null, record, own);
                if (read.Problem != null) file.Error(record, $"{target.GetType().Name}.{member.Name}: {read.Problem}");
                if (read.IsGood) values.Add(read.Value);
            }
            Set(target, member, Reading.Of(ToList(member.Type, kind, values)), records.First());
            return;
        }
        // The present value is passed along, so members that the record does not name keep what
        // they have.
        foreach (var record in records)
            Set(target, member, ReadRecord(member.Type, member.Get(target), record, own), record);
    }

    Reading ReadRecord(Type type, object? present, XElement record, SceneNode? own)
    {
        if (!SettingTypes.IsRecord(type)) return Read(type, record.Value, own);
        // A struct is boxed here and Apply changes the box, so the caller must still put the
        // result into its member or list.
        var value = present ?? Activator.CreateInstance(type)!;
        Apply(value, record, own);
        return Reading.Of(value);
    }

    void Set(object target, SettingMember member, Reading read, XObject at)
    {
        // Problem and IsGood are checked separately, because a missing sprite or a shortened list
        // is both reported and assigned.
        if (read.Problem != null) file.Error(at, $"{target.GetType().Name}.{member.Name}: {read.Problem}");
        if (!read.IsGood) return;
        try
        {
            member.Set(target, read.Value);
        }
        catch (Exception e)
        {
            file.Error(at, $"{target.GetType().Name}.{member.Name}: {e.GetType().Name}: {e.Message}");
        }
    }

    Reading Read(Type type, string text, SceneNode? own)
    {
        // Tested first, so a type in the tree is read as a path to a node even if it is an
        // EngineObject too.
        if (SettingTypes.IsInTree(type)) return ReadReference(type, text, own);
        if (typeof(EngineObject).IsAssignableFrom(type)) return ReadAsset(type, text);
        if (SettingTypes.ElementOf(type) is { } kind) return ReadList(type, kind, text, own);
        return ValueText.TryRead(type, text, out var value) ? Reading.Of(value) : Reading.Bad($"\"{text}\" cannot be read as {type.Name}");
    }

    Reading ReadList(Type type, Type kind, string text, SceneNode? own)
    {
        var values = new ArrayList();
        string? problem = null;
        // Empty text is an empty list, where Split would give one empty entry.
        foreach (var part in text.Length == 0 ? [] : text.Split(','))
        {
            var read = Read(kind, part.Trim(), own);
            // Only the first problem is kept, and the list stays good without the wrong entries.
            problem ??= read.Problem;
            if (read.IsGood) values.Add(read.Value);
        }
        return new(IsGood: true, ToList(type, kind, values), problem);
    }

    static object ToList(Type type, Type kind, ArrayList values)
    {
        if (type.IsArray) return values.ToArray(kind);
        // A list that is no array is created from its own type, which needs a constructor without
        // parameters and must implement IList.
        var list = (IList)Activator.CreateInstance(type)!;
        foreach (var value in values) list.Add(value);
        return list;
    }

    Reading ReadReference(Type type, string path, SceneNode? own)
    {
        if (path.Length == 0) return Reading.Of(null);
        var template = path.StartsWith("res:", StringComparison.Ordinal) ? path[4..] : null;
        if (template + ".xml" == file.File) return Reading.Bad($"{template} is this template: its root is \".\"");
        // "res:" leads to a template, first among those still being read and then by loading;
        // other text is a path in this file, which finds nothing when nodes is null.
        var node = template is null ? nodes?.Find(path, own) : TemplateReader.FindUnfinished(template) ?? Resources.Load<SceneNode>(template);
        if (node is null && template is null) return Reading.Bad($"there is no node \"{path}\" here");
        // IsBeingRead tells a circle of templates from a name that does not exist.
        if (node is null) return Reading.Bad(Resources.IsBeingRead(template!) ? $"{template} is made of this template, and cannot be its part as well" : $"there is no template {template}");
        if (type == typeof(SceneNode)) return Reading.Of(node);
        return node.GetComponent(type) is { } component ? Reading.Of(component) : Reading.Bad($"\"{path}\" has no {type.Name}");
    }

    static Reading ReadAsset(Type type, string path)
    {
        if (path.Length == 0) return Reading.Of(null);
        if (path.StartsWith("res:", StringComparison.Ordinal)) path = path[4..];
        if (Resources.Load(path, type) is { } asset) return Reading.Of(asset);
        // A missing sprite is good and has a problem, so the checkered square is assigned; another
        // missing asset is only reported.
        return new(type == typeof(Sprite), type == typeof(Sprite) ? StandIn.Sprite : null, $"there is no {type.Name} {path}");
    }

    /// <summary>A value, or the reason why there is none. A missing picture and a list with a wrong entry have both.</summary>
    readonly record struct Reading(bool IsGood, object? Value, string? Problem)
    {
        public static Reading Of(object? value) => new(IsGood: true, value, null);
        public static Reading Bad(string problem) => new(IsGood: false, null, problem);
    }
}
