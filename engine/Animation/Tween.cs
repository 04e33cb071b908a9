namespace Engine;

/// <summary>Moves a number and ends exactly on its target.</summary>
public sealed class Tween
{
    public Action? Completed { get; set; }
    public bool IsDone => throw new NotImplementedException();

    public static Tween Run(float from, float to, float seconds, Func<float, float>? ease, Action<float> apply, float delay = 0) => throw new NotImplementedException();

    /// <summary>Ends it without <see cref="Completed"/>.</summary>
    public void Kill() => throw new NotImplementedException();
}
