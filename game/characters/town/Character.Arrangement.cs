namespace Varnok;

public partial class Character
{
    /// <summary>Down and up are on the screen; the map lies aslant.</summary>
    public enum MoveDirection { LeftDown, RightDown, LeftUp, RightUp }

    /// <summary>Where a character was left on a map.</summary>
    public struct ArrangementInfo
    {
        /// <summary>The middle of the whole cell instead of the exact place.</summary>
        public bool UseCellCenter;
        public PointF Position;
        public MoveDirection Direction;
    }
}
