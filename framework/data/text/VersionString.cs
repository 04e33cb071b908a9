using System.Diagnostics.CodeAnalysis;

namespace Quorin;

/// <summary>A version such as "1.10.2". Versions are compared by their numbers: 1.9 comes before 1.10, and 1.2 before 1.2.0.</summary>
public class VersionString : IEquatable<VersionString>
{
    public VersionString() { }

    public VersionString(string? str) => Parse(str);

    public List<string> Parts { get; } = [];

    /// <summary>The number of each part; 0 for a part that is no number.</summary>
    public List<int> Numbers { get; } = [];

    public bool IsNumberOnly { get; set; }

    public int PartCount => Parts.Count;

    [return: NotNullIfNotNull(nameof(version))]
    public static implicit operator string?(VersionString? version) => version?.ToString();

    public static bool operator ==(VersionString? lhs, VersionString? rhs) => NumberCompare(lhs, rhs) == 0;
    public static bool operator !=(VersionString? lhs, VersionString? rhs) => NumberCompare(lhs, rhs) != 0;
    public static bool operator <(VersionString? lhs, VersionString? rhs) => NumberCompare(lhs, rhs) < 0;
    public static bool operator >(VersionString? lhs, VersionString? rhs) => NumberCompare(lhs, rhs) > 0;
    public static bool operator <=(VersionString? lhs, VersionString? rhs) => NumberCompare(lhs, rhs) <= 0;
    public static bool operator >=(VersionString? lhs, VersionString? rhs) => NumberCompare(lhs, rhs) >= 0;

    public static int NumberCompare(VersionString? lhs, VersionString? rhs) => Compare(lhs?.Numbers, rhs?.Numbers, Comparer<int>.Default);

    public static int StringCompare(VersionString? lhs, VersionString? rhs) => Compare(lhs?.Parts, rhs?.Parts, StringComparer.InvariantCulture);

    /// <summary>Reads a version; false only when the text is empty.</summary>
    public bool Parse(string? str)
    {
        Reset();
        if (string.IsNullOrEmpty(str)) return false;
        IsNumberOnly = true;
        foreach (var part in str.Split('.', StringSplitOptions.RemoveEmptyEntries))
        {
            IsNumberOnly &= StringConv.TryParse(part, out int number);
            Parts.Add(part);
            Numbers.Add(number);
        }
        return true;
    }

    public void Reset()
    {
        Parts.Clear();
        Numbers.Clear();
        IsNumberOnly = false;
    }

    public string GetPartString(int index) => Parts[index];
    public int GetPartNumber(int index) => Numbers[index];

    public int NumberCompare(VersionString? rhs) => NumberCompare(this, rhs);
    public int StringCompare(VersionString? rhs) => StringCompare(this, rhs);

    public bool NumberEquals(VersionString? rhs) => NumberCompare(rhs) == 0;
    public bool StringEquals(VersionString? rhs) => rhs is not null && Parts.SequenceEqual(rhs.Parts);

    public bool Equals(VersionString? other) => NumberEquals(other);
    public override bool Equals(object? obj) => NumberEquals(obj as VersionString);
    public override int GetHashCode() => Numbers.Aggregate(0, HashCode.Combine);
    public override string ToString() => string.Join('.', Parts);

    static int Compare<T>(List<T>? lhs, List<T>? rhs, IComparer<T> comparer)
    {
        if (lhs == null || rhs == null) return (lhs != null).CompareTo(rhs != null);
        for (var i = 0; i < Math.Min(lhs.Count, rhs.Count); i++)
            if (comparer.Compare(lhs[i], rhs[i]) is not 0 and var order)
                return order;
        return lhs.Count.CompareTo(rhs.Count);
    }
}
