namespace Engine;

/// <summary>Families to take letters from, in this order.</summary>
public sealed class Font : EngineObject
{
    public bool IsDynamic => true;
    public IReadOnlyList<string> Families { get; internal set; } = [];
    public bool Bold { get; internal set; }
}
