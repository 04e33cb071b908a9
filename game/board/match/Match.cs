namespace Varnok;

/// <summary>A group of matching pieces. Locks their cells, waits briefly for pieces that could enlarge it, then destroys them.</summary>
public partial class Match : PoolableEntity<MatchTestResult>
{
    const float HIGHLIGHT_SHOW = 0.6f;
    const float HIGHLIGHT_DELAY = 0.05f;
    const float HIGHLIGHT_HIDE = 0.5f;
    const int FADING_CELLS = 3;
    const float PULL_DISTANCE = 0.3f;
    const float PULL_DURATION = 0.8f;

    static readonly Color flashColor = new(0.1f, 0.5f, 0.75f);
    static readonly PointI[] pullOrder =
        [PointI.Left, PointI.Right, PointI.Top, PointI.Bottom, PointI.Left + PointI.Top, PointI.Right + PointI.Top, PointI.Right + PointI.Bottom, PointI.Left + PointI.Bottom];

    readonly List<PointI> cells = [];

    // The pieces to destroy, and those among them that aren't gone yet.
    readonly List<Tile> targets = [];
    readonly List<Tile> waitTiles = [];
    readonly List<Highlight> highlights = [];

    [Injection] readonly Grid grid = null!;
    [Injection] readonly Gravity gravity = null!;
    [Injection] readonly MatchTester tester = null!;
    State state;

    // True while the pieces are being hit one after the other; the match can't end before all were hit.
    bool isStriking;

    public enum State { Nothing, Wait, Execute }

    public MatchTestResult Result { get; private set; }
    public PointI Origin => Result.Origin;

    /// <summary>The bomb that the match leaves in its origin cell.</summary>
    public BombType BombType => Result.BombType;
    public IReadOnlyList<PointI> Cells => cells;

    /// <summary>Skips the waiting, because the match replaces one that has waited already.</summary>
    public bool FastExecute { get; set; }

    /// <summary>True while a better match may still take over the cells.</summary>
    public bool IsWaiting => state == State.Wait;

    public override void Update()
    {
        if (state == State.Wait) Wait();
        else if (state == State.Nothing) EngineConsole.Warning("Exist nothing match...!!");
    }

    /// <summary>Ends the match without destroying anything.</summary>
    public void Cancel()
    {
        state = State.Nothing;
        grid.Unlock(cells, this);
        Dispatch(canceledMsg);
    }

    protected override bool OnSetup(MatchTestResult result)
    {
        Result = result;
        result.GetTiles(cells);
        foreach (var cell in cells)
            if (grid.IsLocked(cell))
            {
                EngineConsole.Error("매치에 잠겨있는 셀이 포함되어있음");
                return false;
            }
        BeginWaiting();
        Dispatch(setupedMsg);
        return true;
    }

    protected override void OnCleanup()
    {
        state = State.Nothing;
        if (cells.Count > 0) grid.Unlock(cells, this);
        Dispatch(cleaningUpMsg);
        StopHighlights(HIGHLIGHT_DELAY);
        cells.Clear();
        targets.Clear();
        waitTiles.Clear();
        joinedCells.Clear();
        originTile = null;
        FastExecute = isStriking = false;
    }

    void BeginWaiting()
    {
        state = State.Wait;
        phase = Phase.Settling;
        grid.Lock(cells, this);
        if (BombType == BombType.None) return;
        foreach (var cell in cells)
        {
            var highlight = EntityPool<Highlight>.SpawnSetup()!;
            highlight.ShowKeep(cell, HIGHLIGHT_SHOW, HIGHLIGHT_DELAY);
            highlights.Add(highlight);
        }
    }

    void Execute()
    {
        state = State.Execute;
        StopHighlights(HIGHLIGHT_HIDE);
        if (BombType != BombType.None) TileLight.Flash(Origin, flashColor, 1, 4, 0.5f, 0, 0.9f);
        isStriking = true;
        waitTiles.AddRange(targets);
        foreach (var tile in targets) Destroy(tile);
        Dispatch(matchBeginMsg);
        if (BombType != BombType.None && !Result.IsBombTile) PullNeighbours();
        isStriking = false;
        EndIfDone();
    }

    /// <summary>Destroys a piece: in large matches it flies to the cell where the bomb appears, else it fades.</summary>
    void Destroy(Tile tile)
    {
        var cell = tile.Cell;
        var isDestroyed = cells.Count > FADING_CELLS
            ? tile.Destroy(this, DestroyType.Match, Tile.DestroyAnimation.Focus, Origin, Origin)
            : tile.Destroy(this, DestroyType.Match, Tile.DestroyAnimation.Fade);
        // A piece that only lost a level or ignored the hit stays, and sends no message to wait for.
        if (!isDestroyed) waitTiles.Remove(tile);
        destroyCellMsg.Cell = cell;
        Dispatch(destroyCellMsg);
    }

    void PullNeighbours()
    {
        foreach (var offset in pullOrder)
            if (grid.GetTile(Origin + offset, allowNotActive: true) is { } tile && !targets.Contains(tile))
                tile.Animator.PlayPull(Coordinates.CellToWorld(tile.Cell - Origin), PULL_DISTANCE, PULL_DURATION);
    }

    void EndIfDone()
    {
        if (waitTiles.Count > 0) return;
        state = State.Nothing;
        Dispatch(completeMsg);
    }

    void StopHighlights(float fadeOutInterval)
    {
        foreach (var highlight in highlights) highlight.Stop(fadeOutInterval);
        highlights.Clear();
    }

    [Handler]
    void Handler(Tile.Destroyed msg)
    {
        if (state == State.Execute && waitTiles.Remove(msg.Tile) && !isStriking) EndIfDone();
    }
}
