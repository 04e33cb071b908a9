namespace Varnok.Common;

/// <summary>For sets and maps of costumes; it compares as the items themselves do.</summary>
public sealed class CostumeItemEqualityComparer : IEqualityComparer<CostumeItem>
{
    public static readonly CostumeItemEqualityComparer Default = new();

    public bool Equals(CostumeItem lhs, CostumeItem rhs) => lhs.Equals(rhs);
    public int GetHashCode(CostumeItem x) => x.GetHashCode();
}
