using System.Collections;
using System.Collections.Concurrent;
using System.Reflection;

namespace Varnok.Protocol;

/// <summary>The fields of a record, a message or one half of a request, in the order in which they travel. Created at first use.</summary>
sealed class WireLayout
{
    static readonly ConcurrentDictionary<(Type Type, DispatchKind Kind), WireLayout> layouts = new();

    readonly (FieldInfo Info, WireValue Value)[] fields;

    WireLayout(IEnumerable<FieldInfo> infos) => fields = [.. infos.Select(info => (info, WireValue.Of(info.FieldType)))];

    public static WireLayout Of(Type type, DispatchKind kind = DispatchKind.Dispatch) =>
        layouts.GetOrAdd((type, kind), static key => new WireLayout(FieldsOf(key.Type, key.Kind)));

    public int MinSize => fields.Sum(each => each.Value.MinSizeAsField);

    public void Write(BinaryWriter writer, object owner)
    {
        foreach (var (info, value) in fields) value.WriteOptional(writer, info.GetValue(owner));
    }

    /// <summary>Reads all fields into the owner. A field that was sent as missing keeps the value that the constructor gave it.</summary>
    public object ReadInto(BinaryReader reader, object owner)
    {
        foreach (var (info, value) in fields)
            if (value.ReadOptional(reader) is { } read)
                info.SetValue(owner, read);
        return owner;
    }

    public void Copy(object from, object to)
    {
        foreach (var (info, _) in fields) info.SetValue(to, info.GetValue(from));
    }

    /// <summary>Removes the records that arrived as null, from every list in the owner and in its records.</summary>
    public void DropAbsent(object owner)
    {
        foreach (var (info, value) in fields)
            if (value.HasRecords && info.GetValue(owner) is IList records)
                DropAbsentOf(records);
    }

    static void DropAbsentOf(IList records)
    {
        for (var i = records.Count - 1; i >= 0; i--)
        {
            if (records[i] is { } record) Of(record.GetType()).DropAbsent(record);
            else records.RemoveAt(i);
        }
    }

    static IEnumerable<FieldInfo> FieldsOf(Type type, DispatchKind kind)
    {
        var all = InheritedFirst(type);
        if (kind is DispatchKind.Request or DispatchKind.Reply)
            return all.Where(info => info.IsDefined(typeof(ReplyAttribute)) == (kind == DispatchKind.Reply));

        // A whole report ends with its id and time, and a part of the saves with its timestamp.
        var endsWithInherited = type.IsSubclassOf(typeof(MessageCore)) || type.IsSubclassOf(typeof(DataSolid));
        return endsWithInherited ? all.OrderBy(info => info.DeclaringType != type) : all;
    }

    // Reflection guarantees no order of fields, but their metadata tokens follow the source.
    static IEnumerable<FieldInfo> InheritedFirst(Type? type) => type == null || type == typeof(MessageCore)
        ? []
        : InheritedFirst(type.BaseType).Concat(
            type.GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.DeclaredOnly).OrderBy(info => info.MetadataToken));
}
