namespace Quorin;

/// <summary>Lists of 64-bit integers read from text.</summary>
public static class LongEx
{
    /// <summary>One number for each string; the first that is none fails the whole call.</summary>
    public static List<long> ArrayParse(IEnumerable<string> strings) => [.. strings.Select(long.Parse)];
}
