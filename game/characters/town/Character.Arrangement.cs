namespace Varnok;

public partial class Character
{
    /// <summary>The direction in which a character walks, as seen on the screen, where the cells of the map lie diagonally.</summary>
    public enum MoveDirection { LeftDown, RightDown, LeftUp, RightUp }

    /// <summary>The place and direction in which a character was left on a map.</summary>
    public struct ArrangementInfo
    {
        /// <summary>Whether to use the middle of the cell instead of the exact position.</summary>
        public bool UseCellCenter;
        public PointF Position;
        public MoveDirection Direction;
    }
}
