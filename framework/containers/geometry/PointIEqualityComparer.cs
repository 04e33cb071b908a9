namespace Quorin;

/// <summary>Compares cells that are keys of dictionaries and sets.</summary>
public sealed class PointIEqualityComparer : IEqualityComparer<PointI>
{
    public static readonly PointIEqualityComparer Default = new();

    public bool Equals(PointI lhs, PointI rhs) => lhs.Equals(rhs);

    public int GetHashCode(PointI p) => p.GetHashCode();
}
