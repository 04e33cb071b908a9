namespace Engine;

/// <summary>Goes on after everything is drawn and before the picture is shown.</summary>
public sealed class EndOfFrame : EngineWait
{
    public static readonly EndOfFrame Wait = new();

    internal override bool IsOver => false;
}
