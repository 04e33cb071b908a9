using System.Collections;

namespace Varnok;

// The part of a character in the town that places, turns and moves it.
public partial class Character
{
    /// <summary>Seconds that a character needs from one cell to the next, which is one cycle of the walking animation.</summary>
    public const float WALK_CELL_DURATION = 0.65f;

    readonly GridMap.TownObjectInfo gridInfo = new() { Type = GridMap.TownObjectType.Character };

    /// <summary>The character that this one keeps looking at; null for none.</summary>
    Character? traceTarget;

    /// <summary>The position in cells, with fractions.</summary>
    public PointF Position => gridMap.TransWorldToCellCoord(composite.Tr.Position);
    public PointI CellPosition => new(Position);

    /// <summary>The cell to which the character is walking, which others avoid; (-1, -1) while it stands.</summary>
    public PointI CellMoveDestination { get; set; } = PointI.MinusOne;
    public PointF MoveDestination { get; set; }
    public bool IsWalking => walkChore is { IsExecuting: true };

    /// <summary>The direction in which the character looks. There are only two, since characters are always seen from the front.</summary>
    public MoveDirection Direction => composite.FlipX ? MoveDirection.LeftDown : MoveDirection.RightDown;

    /// <summary>Puts the character in the middle of the cell.</summary>
    public void SetPosition(PointI cell) => SetPosition(GridMap.CenterOf(cell));

    public void SetPosition(PointF position)
    {
        composite.Tr.LocalPosition = GridMap.TransCellToWorldCoord(position);
        UpdateCellPosition();
    }

    /// <summary>Updates the character's place in the drawing order, among furniture and other characters.</summary>
    public void UpdateCellPosition()
    {
        gridInfo.Name = CharacterId;
        gridInfo.SceneNode = GetSceneNode();
        gridInfo.MinCell = gridInfo.MaxCell = CellPosition;
        gridInfo.AncillaryOrder = GridMap.CHARACTER_DEFAULT_ANCILLARY_ORDER + composite.Tr.SiblingIndex;
        gridMap.AddOrChangeCharacterGridInfo(gridInfo);
        gridMap.UpdateSortingOrder(propAndCharacterOnly: true);
    }

    /// <summary>Puts the character on a random free cell and returns it; returns (-1, -1) when there is none.</summary>
    public PointI SetRandomMovablePosition()
    {
        var cell = gridMap.GetRandomMovablePosition();
        if (cell != PointI.MinusOne) SetPosition(cell);
        return cell;
    }

    /// <summary>Returns the character's own place on the current map; null for a guest.</summary>
    public PointF? GetDefaultPosition() =>
        townModule.CurrentTownWorld?.CharacterList.Find(listed => listed.Name == CharacterId) is { } entry ? gridMap.TransWorldToCellCoord(entry.Position) : null;

    /// <summary>Puts the character back in its own place, or on a free cell if somebody other than a main character stands there.</summary>
    public void TrySetDefaultPosition()
    {
        if (GetDefaultPosition() is not { } place)
        {
            if (viewModule.IsCharacterPositionConflicted(this)) StepAside();
            return;
        }
        if (Position.Approximately(place)) return;
        var other = viewModule.GetCharacters().Find(somebody => somebody != this && somebody.CellPosition == new PointI(place));
        if (other != null && !CharacterViewModule.MAIN_CHARACTER_LIST.Contains(other.CharacterId))
        {
            StepAside();
            return;
        }
        SetPosition(place);
        other?.TrySetDefaultPosition();
    }

    public void SetDirection(MoveDirection direction)
    {
        traceTarget = null;
        SetCharacterDirection(direction);
    }

    /// <summary>Keeps looking at another character from the next frame on.</summary>
    public void SetDirection(Character target) => traceTarget = target;

    public void SetCharacterDirection(MoveDirection direction)
    {
        if (direction is MoveDirection.LeftDown or MoveDirection.LeftUp) composite.FlipX = true;
        else if (direction is MoveDirection.RightDown or MoveDirection.RightUp) composite.FlipX = false;
    }

    public MoveDirection GetDirection(Character target) => DirectionOf(target.Position - Position);

    public MoveDirection DecideCharacterDirection(PointF destination)
    {
        var way = destination - Position;
        if (way.Approximately(PointF.Zero)) return MoveDirection.LeftDown;
        if (way.x.Approximately(way.y)) return way.x >= 0 ? MoveDirection.LeftUp : MoveDirection.LeftDown;
        if (way.x.Approximately(-way.y)) return way.x >= 0 ? MoveDirection.RightDown : MoveDirection.LeftDown;
        return DirectionOf(way);
    }

    /// <summary>Walks to the middle of the cell.</summary>
    public IEnumerator PlayMove(PointI cell, bool noAnim = false) => PlayMove(GridMap.CenterOf(cell), noAnim);

    /// <summary>Walks to a place instead of whatever the character was doing, and ends when it has arrived.</summary>
    /// <param name="noAnim">Puts the character there at once.</param>
    public IEnumerator PlayMove(PointF destination, bool noAnim = false)
    {
        StopMoving();
        if (noAnim)
        {
            SetPosition(destination);
            yield break;
        }
        yield return Await(walkChore = Chore.Execute(MoveTo(destination)));
    }

    static MoveDirection DirectionOf(PointF way) => Math.Abs(way.y) <= Math.Abs(way.x)
        ? way.x <= 0 ? MoveDirection.LeftDown : MoveDirection.RightUp
        : way.y <= 0 ? MoveDirection.RightDown : MoveDirection.LeftUp;

    static float CalcWalkDuration(float distance) => distance / GridMap.CELL_UNIT_DISTANCE * WALK_CELL_DURATION;

    void StepAside()
    {
        if (SetRandomMovablePosition() == PointI.MinusOne) EngineConsole.Warning("중복된 위치를 피해 이동할 수 있는 랜덤한 좌표가 없습니다.");
    }

    void StopMoving()
    {
        playAnimChore.SafeCancel();
        CellMoveDestination = PointI.MinusOne;
        walkChore.SafeCancel();
    }

    IEnumerator MoveTo(PointF destination)
    {
        MoveDestination = destination;
        CellMoveDestination = new(destination);
        var path = gridMap.CalcMovePath(this, destination);

        // The animation starts once for the whole way, so that the steps stay even around corners.
        if (path.Count > 0) Play(CharacterAnimation.AnimType.Walk, isLoop: true);
        foreach (var waypoint in path)
        {
            SetCharacterDirection(DecideCharacterDirection(waypoint));
            var start = composite.Tr.Position;
            var end = GridMap.TransCellToWorldCoord(waypoint);
            var duration = CalcWalkDuration(Vector3.Distance(start, end));
            var began = Time.GameClock;
            for (float rate = 0; rate < 1;)
            {
                yield return WaitFor.Update();
                rate = duration > 0 ? Math.Min((float)(Time.GameClock - began) / duration, 1) : 1;
                composite.Tr.Position = Vector3.Lerp(start, end, rate);
                if (CellPosition != gridInfo.MinCell) UpdateCellPosition();
            }
        }
        MoveDestination = new(PointI.MinusOne);
        CellMoveDestination = PointI.MinusOne;
        ReturnToIdle();
    }
}
