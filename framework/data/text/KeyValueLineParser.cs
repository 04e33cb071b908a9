using System.Collections.Concurrent;
using System.Reflection;

namespace Quorin;

/// <summary>Tells what can be written into a <see cref="KeyValueLine"/>. Any thread may use this.</summary>
public static class KeyValueLineParser
{
    static readonly ConcurrentDictionary<Type, ClassInfo> classInfos = new();

    public record ClassInfo(Type Type, FieldInfo[] Fields)
    {
        public bool IsSerializable { get; } = Array.TrueForAll(Fields, field => StringConv.IsSupported(field.FieldType));
    }

    public static ClassInfo GetClassInfo(Type type) =>
        classInfos.GetOrAdd(type, static type => new(type, type.GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic)));

    public static bool IsValidString(string? text) => !text.AsSpan().ContainsAny(',', '=');
}
