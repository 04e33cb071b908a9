namespace Varnok;

/// <summary>Moves and goals beside the board.</summary>
public class StageCanvasController : Module
{
    /// <summary>Tells the player that no move is left.</summary>
    public class DrawStuckCall : MessageBase;
    public class DrawStuckEnd : MessageBase;
}
