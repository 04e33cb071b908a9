namespace Quorin;

public static class LongEx
{
    /// <summary>Parses each string as a number; throws when one of them is not a number.</summary>
    public static List<long> ArrayParse(IEnumerable<string> strings) => [.. strings.Select(long.Parse)];
}
