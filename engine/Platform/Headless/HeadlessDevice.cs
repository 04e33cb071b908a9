namespace Engine;

/// <summary>Draws nothing.</summary>
internal sealed class HeadlessDevice : IDrawDevice;
