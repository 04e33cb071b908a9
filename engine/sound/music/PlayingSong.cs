namespace Engine;

/// <summary>A song that plays, with its fade in or out.</summary>
internal sealed class PlayingSong(Song song, MixedSound sound, float fadeIn)
{
    /// <summary>The shortest fade in seconds. Songs are cut to loop, so they begin at full volume and would click.</summary>
    public const float Softly = 0.03f;

    float level, speed = 1 / MathF.Max(fadeIn, Softly);
    float elapsed;

    public Song Song => song;
    public bool IsGone => speed < 0 && level <= 0;
    public float Remaining => sound.Loops ? float.PositiveInfinity : song.Clip!.Length - elapsed;

    public void Leave(float seconds) => speed = -1 / MathF.Max(seconds, Softly);
    public void SetPaused(bool paused) => sound.Paused = paused;
    public void End() => sound.End();

    public void Advance(float seconds, float volume)
    {
        elapsed += seconds;
        level = Math.Clamp(level + speed * seconds, 0, 1);
        // The sine keeps two songs that cross together as loud as one.
        sound.Volume = volume * song.Volume * MathF.Sin(level * MathF.PI / 2);
        if (IsGone) sound.End();
    }
}
