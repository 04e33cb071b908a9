namespace Varnok;

/// <summary>What a piece forms with its neighbours: the lengths of its lines, the squares it belongs to, and the bomb they make.</summary>
public record struct MatchTestResult
{
    const int BOMB_TYPE_SHIFT = 4;

    /// <summary>The tested cell, set even when nothing matches there.</summary>
    public PointI Origin;
    public byte MatchLeft, MatchRight, MatchTop, MatchBottom;
    Flag flagValue;

    [Flags]
    public enum Flag : ushort
    {
        Success = 0x8000,

        /// <summary>A bomb stands in the cell, which succeeds in every test.</summary>
        IsBombTile = 0x4000,
        MatchHorizontal = 0x2000,
        MatchVertical = 0x1000,
        MatchLT = 0x0800,
        MatchRT = 0x0400,
        MatchLB = 0x0200,
        MatchRB = 0x0100,
        BombTypeMask = 0x00F0,
        IsByPlayerAction = 0x0008,
    }

    public bool Success { readonly get => GetFlag(Flag.Success); set => SetFlag(Flag.Success, value); }
    public bool IsBombTile { readonly get => GetFlag(Flag.IsBombTile); set => SetFlag(Flag.IsBombTile, value); }
    public bool MatchHorizontal { readonly get => GetFlag(Flag.MatchHorizontal); set => SetFlag(Flag.MatchHorizontal, value); }
    public bool MatchVertical { readonly get => GetFlag(Flag.MatchVertical); set => SetFlag(Flag.MatchVertical, value); }
    public bool MatchLT { readonly get => GetFlag(Flag.MatchLT); set => SetFlag(Flag.MatchLT, value); }
    public bool MatchRT { readonly get => GetFlag(Flag.MatchRT); set => SetFlag(Flag.MatchRT, value); }
    public bool MatchLB { readonly get => GetFlag(Flag.MatchLB); set => SetFlag(Flag.MatchLB, value); }
    public bool MatchRB { readonly get => GetFlag(Flag.MatchRB); set => SetFlag(Flag.MatchRB, value); }
    public bool IsByPlayerAction { readonly get => GetFlag(Flag.IsByPlayerAction); set => SetFlag(Flag.IsByPlayerAction, value); }

    public BombType BombType
    {
        readonly get => (BombType)((int)(flagValue & Flag.BombTypeMask) >> BOMB_TYPE_SHIFT);
        set => flagValue = flagValue & ~Flag.BombTypeMask | (Flag)((int)value << BOMB_TYPE_SHIFT);
    }

    readonly int LineCells => (MatchHorizontal ? MatchLeft + MatchRight : 0) + (MatchVertical ? MatchTop + MatchBottom : 0);

    /// <summary>Returns 1 when the second result is better, -1 when the first is. The bomb decides, then the number of pieces.</summary>
    public static int Compare(MatchTestResult x, MatchTestResult y)
    {
        if (!x.Success || !y.Success) return (y.Success ? 1 : 0) - (x.Success ? 1 : 0);
        var byBomb = BombTypeEx.Compare(x.BombType, y.BombType);
        return byBomb != 0 ? byBomb : Math.Sign(y.LineCells - x.LineCells);
    }

    public readonly int Compare(MatchTestResult other) => Compare(this, other);
    public readonly bool IsBetterThan(MatchTestResult other) => Compare(other, this) > 0;

    /// <summary>Whether any of the flags is set.</summary>
    public readonly bool GetFlag(Flag flag) => (flagValue & flag) != 0;
    public void SetFlag(Flag flag, bool on) => flagValue = on ? flagValue | flag : flagValue & ~flag;

    /// <summary>Fills the list with the cells that the match destroys.</summary>
    public readonly void GetTiles(List<PointI> cells)
    {
        cells.Clear();
        if (!Success) return;
        cells.Add(Origin);
        if (IsBombTile) return;
        if (MatchHorizontal)
        {
            AddLine(cells, PointI.Left, MatchLeft);
            AddLine(cells, PointI.Right, MatchRight);
        }
        if (MatchVertical)
        {
            AddLine(cells, PointI.Top, MatchTop);
            AddLine(cells, PointI.Bottom, MatchBottom);
        }
        // Only a match that makes a butterfly uses the square; others leave its corner on the board.
        if (BombType != BombType.Homing) return;
        if (MatchLT) AddSquare(cells, PointI.Left, PointI.Top);
        if (MatchRT) AddSquare(cells, PointI.Right, PointI.Top);
        if (MatchLB) AddSquare(cells, PointI.Left, PointI.Bottom);
        if (MatchRB) AddSquare(cells, PointI.Right, PointI.Bottom);
    }

    readonly void AddLine(List<PointI> cells, PointI dir, int length)
    {
        for (var i = 1; i <= length; i++) cells.Add(Origin + dir * i);
    }

    readonly void AddSquare(List<PointI> cells, PointI side, PointI above)
    {
        AddOnce(cells, Origin + side + above);
        AddOnce(cells, Origin + side);
        AddOnce(cells, Origin + above);
    }

    static void AddOnce(List<PointI> cells, PointI cell)
    {
        if (!cells.Contains(cell)) cells.Add(cell);
    }
}
