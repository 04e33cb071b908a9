namespace Varnok;

public partial class Stage
{
    /// <summary>Sent when the number of moves has changed. Handlers must not keep the message, as it is reused.</summary>
    public class ActionCountChanged : MessageBase
    {
        public int ActionCount, MaxActionCount;

        /// <summary>True when moves were added, false when one was used.</summary>
        public bool UpdateDisplayOnly;
    }

    /// <summary>Sent when the board has come to rest.</summary>
    public class Stabled : MessageBase;

    /// <summary>Sent when something begins to move on a board that was at rest.</summary>
    public class Unstabled : MessageBase;

    public class Finished : MessageBase
    {
        public int StageNumber;

        /// <summary>Whether all goals are reached; false even if pieces that are still flying will complete them.</summary>
        public bool IsCleared;
    }

    /// <summary>Sent once, when the last goal is reached. The board may go on moving for a while.</summary>
    public class Won : MessageBase;

    /// <summary>Sent when a finished stage continues, because the player has got more moves.</summary>
    public class Continue : MessageBase;

    /// <summary>Sent once, when all goals are reached, or will be when the flying pieces have arrived.</summary>
    public class ClearReserved : MessageBase;
    public class Paused : MessageBase;
    public class Resumed : MessageBase;

    /// <summary>Sent for each move that is added.</summary>
    public class ActionCountAdd : MessageBase;
    public class ActionCountAddEnded : MessageBase;

    /// <summary>Sent when all pieces of a new board are in place.</summary>
    public class TileDeployed : MessageBase;

    /// <summary>Sent when a new board is complete, with goals and generators.</summary>
    public class DeployFinished : MessageBase;

    public class DevForceFinish : MessageBase
    {
        public bool Success;
    }

    public class StateQuery : QueryBase
    {
        public bool IsStable;
    }
}
