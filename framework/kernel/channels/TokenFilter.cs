namespace Quorin;

/// <summary>Stands in for a request's filter while the request is beyond a channel, and leads the answer back to it.</summary>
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

/// <summary>Numbers tokens, and uses their objects again.</summary>
public sealed class TokenFilterBag
{
    readonly Stack<TokenFilter> tokens = [];
    int seed;

    /// <summary>The next new token is one higher.</summary>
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
