namespace Varnok;

public partial class Judge
{
    public abstract class MoveMessageBase : MessageBase
    {
        public PointI From, To;
    }

    /// <summary>Sent when two neighbours have changed places, which costs the player a move.</summary>
    public class Swapped : MoveMessageBase
    {
        /// <summary>True for a swap by the developers' free mode, which costs no move.</summary>
        public bool IsDevMode;
    }

    /// <summary>Sent when a swap matched nothing and the pieces go back.</summary>
    public class SwapFailed : MoveMessageBase;

    /// <summary>Sent when the player tried to move a piece that can't leave its cell or enter the other.</summary>
    public class MoveFailed : MoveMessageBase;

    /// <summary>Sent when the player has swapped two bombs with each other, which costs a move.</summary>
    public class CombineBomb : MessageBase
    {
        public BombTile Tile = null!, Other = null!;
    }

    /// <summary>Sent when the player has set off a bomb where it stands, which costs a move.</summary>
    public class Burst : MessageBase
    {
        public PointI Pos;
    }

    public class Shuffled : MessageBase;

    /// <summary>Starts all matches on the board now, and answers whether there were any.</summary>
    public class MatchTestAllQuery : QueryBase
    {
        public bool Matched;
    }
}
