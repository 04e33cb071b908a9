namespace Varnok;

/// <summary>What is drawn behind the pieces: the cells of the board, hints, and flashes where bombs hit.</summary>
public class Background : ResettableEntity
{
    readonly List<Recommend> recommends = [];
    readonly List<Highlight> highlights = [];
    readonly Board board = new();

    [Injection] readonly StageData stageData = null!;

    public void StartRecommend(IEnumerable<PointI> cells)
    {
        foreach (var cell in cells)
        {
            var recommend = EntityPool<Recommend>.SpawnSetup()!;
            recommend.Show(cell);
            recommends.Add(recommend);
        }
    }

    public void StopRecommend()
    {
        foreach (var recommend in recommends) recommend.Stop();
        recommends.Clear();
    }

    public override void Update()
    {
        // A copy of the list is used, because highlights remove themselves when they have faded, which would end the loop too early.
        EntitySystem.GetSnapshotList(highlights);
        foreach (var highlight in highlights) highlight.Update();
        EntitySystem.Update<Recommend>();
    }

    protected override bool OnSetup() => board.Setup();

    protected override void OnCleanup()
    {
        EntitySystem.Cleanup<Highlight>();
        EntitySystem.Cleanup<Recommend>();
        recommends.Clear();
        highlights.Clear();
        board.Cleanup();
    }

    [Handler]
    void Handler(Bomb.DestroyCell msg)
    {
        if (!stageData.IsBlocked(msg.Cell)) EntityPool<Highlight>.SpawnSetup()!.Show(msg.Cell, 0.2f, 0.1f, 0.5f, 0);
    }
}
