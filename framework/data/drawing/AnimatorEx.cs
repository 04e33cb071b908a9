namespace Quorin;

/// <summary>Converts the names of an animator's states and parameters to hashes, and back.</summary>
public static class AnimatorEx
{
    static readonly Dictionary<int, string> hashToString = [];

    public static int ToHash(string name)
    {
        var hash = Animator.Hash(name);
        hashToString[hash] = name;
        return hash;
    }

    /// <summary>The name for a hash; null when the hash did not come from <see cref="ToHash"/>.</summary>
    public static string? ToName(int hash) => hashToString.GetValueOrDefault(hash);
}
