namespace Quorin;

/// <summary>The hashes under which an animator knows its states and parameters, and the way back to their names.</summary>
public static class AnimatorEx
{
    static readonly Dictionary<int, string> hashToString = [];

    public static int ToHash(string name)
    {
        var hash = Animator.Hash(name);
        hashToString[hash] = name;
        return hash;
    }

    /// <summary>None for a hash that <see cref="ToHash"/> never gave.</summary>
    public static string? ToName(int hash) => hashToString.GetValueOrDefault(hash);
}
