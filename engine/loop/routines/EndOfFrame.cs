namespace Engine;

/// <summary>Lets a routine wait until everything is drawn, just before the picture is shown.</summary>
public sealed class EndOfFrame : EngineWait
{
    public static readonly EndOfFrame Wait = new();

    internal override bool IsOver => false;
}
