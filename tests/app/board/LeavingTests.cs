/*
 * Starts an effect in one stage, leaves that stage while the effect still runs, and checks a
 * second stage for remains. The tests only supply the effect and the number of frames it gets;
 * Leave does the rest, using Enter to open both stages. The running stage serves to step the
 * engine for them.
 */
namespace Tessaly.Tests;

/// <summary>Tests that leaving a stage during a long effect logs no problem and leaves nothing of it in the next stage.</summary>
public sealed class LeavingTests : IDisposable
{
    const string STAGE = "Main_001";

    static readonly PointI middle = new(5, 4);

    readonly RunningStage running = new();

    public void Dispose() => running.Dispose();

    [Theory]
    [InlineData(SummonType.Cube, null, 70)]
    [InlineData(SummonType.Cube, SummonType.Round, 70)]
    [InlineData(SummonType.Cube, SummonType.Homing, 250)]
    [InlineData(SummonType.Cube, SummonType.Cube, 130)]
    [InlineData(SummonType.Homing, SummonType.Homing, 70)]
    [InlineData(SummonType.Homing, SummonType.Vertical, 70)]
    public void In_the_middle_of_a_bomb(SummonType bomb, SummonType? partner, int frames) =>
        Leave(domain => domain.SetOff(middle, bomb, partner), frames);

    [Fact]
    public void While_the_beams_of_a_hat_fly() => Leave(frames: 25, start: domain =>
    {
        var group = new SummonGroup { Elements = [new() { Type = SummonType.Cube }], Count = 5, Cells = [.. domain.Grid.ActiveCells] };
        Bomb<MagicianHatBomb>.Spawn(domain.Judge, middle, new MagicianHatInfo { SummonGroups = [group] });
    });

    void Leave(Action<StageDomain> start, int frames)
    {
        using (var left = Enter())
        {
            start(left.Domain);
            running.Frames(frames);
            // Leaving proves nothing once the effect is over, so a frame count that is too long
            // for its bomb fails here.
            Assert.True(EntitySystem.IsExist<Bomb>());
        }

        using var next = Enter();
        // Gives routines that outlived the first stage time to show themselves in this one, where
        // no move is made.
        running.Frames(240);
        Assert.True(next.IsReady);
        Assert.Equal((0, 0, 0), (EntitySystem.Count<FXPlayer>(), EntitySystem.Count<TileLight>(), EntitySystem.Count<BombTile>()));
        List<TrailRenderer> trails = [];
        SceneNodeEx.Find("2DRoot")!.GetComponentsInChildren(trails);
        Assert.Empty(trails);
        // A piece whose node was left inactive would be on the board but unseen.
        Assert.All(EntitySystem.GetSnapshotList<Tile>(), tile => Assert.True(tile.View.Node.ActiveInHierarchy));
    }

    StageTrial Enter()
    {
        var trial = new StageTrial(StagePlayInfo.CreateWithId(STAGE));
        // Waits for readiness, so that the frames given to Leave count from a playable board. The
        // caller disposes the trial.
        running.RunUntil(() => trial.IsReady);
        return trial;
    }
}
