namespace Services;

/// <summary>One showing of a house advert. The screen that draws it tells it how time passes and when the player closes it.</summary>
/// <param name="name">The name under which its pictures, slogan and music are found.</param>
public sealed class Advert(string name, Action earned, Action closed)
{
    public const float SECONDS = 6;

    public string Name => name;
    public float SecondsLeft { get; private set; } = SECONDS;
    public bool IsEarned => SecondsLeft <= 0;
    public bool IsClosed { get; private set; }

    public void Advance(float seconds)
    {
        if (IsEarned || IsClosed) return;
        SecondsLeft = Math.Max(SecondsLeft - seconds, 0);
        if (IsEarned) earned();
    }

    public void Close()
    {
        if (IsClosed) return;
        IsClosed = true;
        closed();
    }
}
