namespace Quorin;

public static class TransformExtMethod
{
    /// <summary>The names from the root down to the node, joined by "/".</summary>
    public static string GetFullName(this Transform tr) => tr.Parent is { } parent ? parent.GetFullName() + "/" + tr.Name : tr.Name;
}
