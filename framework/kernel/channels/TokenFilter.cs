namespace Quorin;

/// <summary>Replaces the filter of a request while it is at the far end of a channel, so that the answer finds the request.</summary>
public sealed class TokenFilter : IEquatable<TokenFilter>
{
    public int Value;

    public bool Equals(TokenFilter? other) => other is not null && Value == other.Value;
    public override bool Equals(object? obj) => Equals(obj as TokenFilter);
    public override int GetHashCode() => Value;
    public override string ToString() => Value.ToString();

    public static bool operator ==(TokenFilter? lhs, TokenFilter? rhs) => lhs?.Value == rhs?.Value;
    public static bool operator !=(TokenFilter? lhs, TokenFilter? rhs) => !(lhs == rhs);
    public static explicit operator int(TokenFilter token) => token.Value;
}

/// <summary>Creates numbered tokens and reuses their objects.</summary>
public sealed class TokenFilterBag
{
    readonly Stack<TokenFilter> tokens = [];
    int seed;

    /// <summary>Sets the last number that was used: the next new token gets the one after it.</summary>
    public void SetSeed(int value) => seed = value;

    public TokenFilter SpawnNew() => SpawnExplicit(unchecked(++seed));

    public TokenFilter SpawnExplicit(int value)
    {
        var token = tokens.TryPop(out var spare) ? spare : new TokenFilter();
        token.Value = value;
        return token;
    }

    public void Despawn(TokenFilter t) => tokens.Push(t);
}
