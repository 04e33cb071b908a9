namespace Varnok.Common;

/// <summary>Compares costume items as they compare themselves, for sets and dictionaries.</summary>
public sealed class CostumeItemEqualityComparer : IEqualityComparer<CostumeItem>
{
    public static readonly CostumeItemEqualityComparer Default = new();

    public bool Equals(CostumeItem lhs, CostumeItem rhs) => lhs.Equals(rhs);
    public int GetHashCode(CostumeItem x) => x.GetHashCode();
}
