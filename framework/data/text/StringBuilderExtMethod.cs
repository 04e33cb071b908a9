using System.Text;

namespace Quorin;

public static class StringBuilderExtMethod
{
    /// <summary>Appends the content, with the separator before it unless the builder is empty.</summary>
    public static StringBuilder AppendWithSeprator(this StringBuilder builder, string separator, string content) =>
        (builder.Length == 0 ? builder : builder.Append(separator)).Append(content);

    public static StringBuilder Indent(this StringBuilder builder, int indentCount, int indentSize) => builder.Append(' ', indentCount * indentSize);

    public static StringBuilder InsertHierarchyPrefix(this StringBuilder builder, string prefix, char separator) => builder.Insert(0, separator).Insert(0, prefix);
}
