namespace Varnok;

public partial class Stage
{
    /// <summary>Used again for the next dispatch: handlers keep nothing of it.</summary>
    public class ActionCountChanged : MessageBase
    {
        public int ActionCount, MaxActionCount;

        /// <summary>Moves were given, not used.</summary>
        public bool UpdateDisplayOnly;
    }

    /// <summary>The board has come to rest.</summary>
    public class Stabled : MessageBase;

    /// <summary>Something moves on a board that was at rest.</summary>
    public class Unstabled : MessageBase;

    public class Finished : MessageBase
    {
        public int StageNumber;

        /// <summary>False also when pieces in flight will still win it.</summary>
        public bool IsCleared;
    }

    /// <summary>A finished play goes on.</summary>
    public class Continue : MessageBase;

    /// <summary>Every objective is met, or will be when the pieces in flight have landed.</summary>
    public class ClearReserved : MessageBase;
    public class Paused : MessageBase;
    public class Resumed : MessageBase;

    /// <summary>One more move is given.</summary>
    public class ActionCountAdd : MessageBase;
    public class ActionCountAddEnded : MessageBase;

    /// <summary>The pieces of a new board stand.</summary>
    public class TileDeployed : MessageBase;

    /// <summary>A new board is complete.</summary>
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
