namespace Engine;

/// <summary>
/// Marks a parameter that takes the name of some content. The content check follows every string in the code that can reach it,
/// through other calls, fields and properties too, and tells which of them name nothing.
/// </summary>
[AttributeUsage(AttributeTargets.Parameter)]
public sealed class NamesAttribute(NameKind kind) : Attribute
{
    public NameKind Kind => kind;
}

/// <summary>What a parameter with a <see cref="NamesAttribute"/> names.</summary>
public enum NameKind
{
    Text,
    Sound,
    Playlist,
    Template,

    /// <summary>A resource of the type that the method takes as its type argument.</summary>
    Resource,

    /// <summary>Something that may be absent. A name that the code writes out for such a parameter is reported nowhere.</summary>
    Optional,
}
