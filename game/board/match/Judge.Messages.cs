namespace Varnok;

public partial class Judge
{
    public abstract class MoveMessageBase : MessageBase
    {
        public PointI From, To;
    }

    /// <summary>A move.</summary>
    public class Swapped : MoveMessageBase
    {
        /// <summary>A developer's, which costs nothing.</summary>
        public bool IsDevMode;
    }

    /// <summary>Nothing matched: the pieces go back.</summary>
    public class SwapFailed : MoveMessageBase;

    /// <summary>The piece could not leave its cell.</summary>
    public class MoveFailed : MoveMessageBase;

    /// <summary>Two bombs were swapped into each other: a move.</summary>
    public class CombineBomb : MessageBase
    {
        public BombTile Tile = null!, Other = null!;
    }

    /// <summary>A bomb was set off in its place: a move.</summary>
    public class Burst : MessageBase
    {
        public PointI Pos;
    }

    public class Shuffled : MessageBase;

    /// <summary>Starts all matches of the board now.</summary>
    public class MatchTestAllQuery : QueryBase
    {
        public bool Matched;
    }
}
