/*
 * Plays single moves on small boards and compares what is left. A DrawnStage is built from text:
 * the board comes row by row from the top with slashes between rows, and further layers such as
 * level, ice, wire or vent follow in the same shape. A move names column and row, with an arrow
 * for a swap and without one for a tap. Play runs a move to its end, while Begin only starts it,
 * so that Frames or Until can stop in the middle. Draw turns the result back into text, and the
 * goal is asked for its own count.
 */
namespace Tessaly.Tests;

/// <summary>Tests how each blocker is hit, what it leaves and when it counts for a goal, on boards drawn as text.</summary>
public sealed class BlockerTests
{
    /// <summary>
    /// Swaps the fourth piece with the fifth: beside a piece X, "Xrrgr" becomes "Xrrrg", and the
    /// three red ones go.
    /// </summary>
    const string BY_MATCH = "3 0 >";

    /// <param name="levelsLeft">The levels left of 2 after a match, a cube or a rocket beside the piece, or a rocket through it.</param>
    [Theory]
    [InlineData("A", "1111")]
    [InlineData("N", "1111")]
    [InlineData("P", "1221")]
    [InlineData("T", "2221")]
    [InlineData("G", "2221")]
    [InlineData("M", "1121")]
    public void Each_kind_has_its_own_ways_of_being_hit(string piece, string levelsLeft)
    {
        // The piece M is given something to let out; the other kinds need no such line.
        var head = piece == "M" ? "summon 0,0 1 of pin on all; " : "";
        (string Row, string Move)[] hits = [("rrgr", BY_MATCH), ("rgrQ", "4 0 <"), ("Vgby", "1 0"), ("gbyH", "4 0")];
        // Each digit comes from a stage of its own, in the order match, cube, rocket beside,
        // rocket through. "1221" thus means that only the match and the rocket through the piece
        // took a level.
        Assert.Equal(levelsLeft, string.Concat(hits.Select(hit =>
        {
            using var stage = new DrawnStage($"{head}board {piece}{hit.Row}; level 2....");
            return Draw(stage.Play(hit.Move))[0];
        })));
    }

    /// <summary>
    /// Each line gives a drawing, a move, the board afterwards and what the goal still needs. A
    /// large piece shows its number in every cell it covers: a box of 8 with two matched pieces
    /// beside it becomes 6 in four cells, and the goal goes from 8 to 6.
    /// </summary>
    [Theory]
    [InlineData("cherry 1; board orrgr; cotton 1....", BY_MATCH, "____g", 0)]
    [InlineData("cherry 1; board oH; cotton 2.", "1 0", "#_", 1)]
    [InlineData("cherry 1; board ogH; cotton 1..", "2 0", "___", 0)]
    [InlineData("balloon 2; board AAgH; level 2...", "3 0", "1___", 1)]
    // A bomb balloon destroys its neighbours too.
    [InlineData("bombballoon 2; board gbNNV", "4 0", "g____", 0)]
    [InlineData("flowerpot 2; board TTH; level 2..", "2 0", "1__", 1)]
    [InlineData("gemstone 2; board GGH; level 3..", "2 0", "2__", 1)]
    // A rocket stops at the first pudding. A match takes one level from a pudding, and from a tray one for each piece beside it.
    [InlineData("pudding 2; board PgPH", "3 0", "1g__", 1)]
    [InlineData("pudding 3; board W**./rrgr", "2 1 >", "111./___g", 3)]
    [InlineData("pudding 3; board Ug/*H/*b", "1 1", "3_/3g/3b", 3)]
    [InlineData("button 8; board B*../**../rrgr", "2 2 >", "66../66../___g", 6)]
    [InlineData("button 8; board B*H/**.", "2 0", "66_/66.", 6)]
    [InlineData("yarn 8; board Y*H/**.", "2 0", "66_/66.", 6)]
    [InlineData("bomb line+cube 3; board HgVR", "0 0", "____", 1)]
    [InlineData("bomb round 1; board HgV", "0 0", "___", 1)]
    // An iron destroys a piece whatever levels it has, and the cherry in the cotton counts only once.
    [InlineData("cherry 2; board V>oo/E...; wire +.../....; cotton ..31/....", "0 0", "____/?...", 0)]
    [InlineData("button 8; board V>B*/E.**; wire +.../....", "0 0", "____/?.__", 0)]
    [InlineData("yarn 8; board V>Y*/E.**; wire +.../....", "0 0", "____/?.__", 0)]
    [InlineData("flowerpot 1; board V>TI/E...; wire +.../....; level ..3./....", "0 0", "___I/?...", 0)]
    // Ice creams leave by falling, by a swap, through a portal, when their ice breaks or when the scene begins. Bombs don't affect them.
    [InlineData("icecream 2; board I./VI; vent ../+.", "0 1", "_./_I", 1)]
    [InlineData("icecream 1; board IV; vent .+", "0 0 >", "__", 0)]
    [InlineData("icecream 1; board I.V; portal a.A; vent ..+", "2 0", "_._", 0)]
    [InlineData("icecream 1; board IH; vent +.; ice 1.", "1 0", "__", 0)]
    [InlineData("icecream 2; board I.VI; vent +...", "2 0", "_._I", 1)]
    public void A_goal_counts_what_has_gone(string drawing, string moves, string expected, int remaining)
    {
        using var stage = new DrawnStage("goal " + drawing).Play(moves);
        // Some goals collect their pieces with a delay after the move. The count is read only when
        // that is over; other goals need no wait.
        stage.Until(() => stage.Goal is not CollectableObjective goal || !goal.IsCollecting());
        Assert.Equal((expected, remaining), (Draw(stage), stage.Goal.RemainCount));
    }

    [Theory]
    [InlineData(10)]
    [InlineData(25)]
    [InlineData(100)]
    public void A_rocket_stops_at_the_first_pudding_at_any_frame_rate(int rate)
    {
        using var stage = new DrawnStage("goal pudding 2; board PgPH").Begin("3 0");
        // Five seconds at each rate: 50 frames of 0.1 seconds at 10, and 500 of 0.01 at 100. Long
        // frames carry the rocket further at once, and it must not jump over the pudding. The
        // second pudding and the piece before it stay.
        stage.Frames(rate * 5, seconds: 1f / rate);
        Assert.Equal("1g__", Draw(stage));
    }

    [Fact]
    public void The_beam_of_a_second_rocket_ends_at_the_pudding_too()
    {
        using var stage = new DrawnStage("goal pudding 1; board rgbH/PgbH").Begin("3 0");
        // The effect of the first one ends while the second one flies.
        stage.Frames(112);
        // Once the cell beside the pudding is empty, the rocket has reached its neighbour. After
        // 20 more frames the beam on that side must have ended, which leaves one missile effect.
        stage.Begin("3 1").Until(() => stage.Domain.Grid.GetTile(new(1, 1), allowNotActive: true) == null).Frames(20);
        Assert.Single(EntitySystem.GetSnapshotList<FXPlayer>(), effect => effect.Fx?.Node.Name.Contains("missile") == true);
    }

    /// <summary>
    /// The number is what the piece held: a tray has one pudding for each of its three cells, and a
    /// hat has the sum of its summon lines, 2 and 1 in the second case.
    /// </summary>
    [Theory]
    [InlineData("board V>W**/E....; wire +..../.....", "0 0", nameof(PuddingTile), 3)]
    [InlineData("summon 0,0 2 of gemstone:3 on all; summon 0,0 1 of gemstone on all; board MrrgrV.gby", BY_MATCH, nameof(GemstoneTile), 3)]
    [InlineData("summon 0,0 2 of pin on all; board MrrgrV.gby", BY_MATCH, nameof(PinTile), 2)]
    public void Trays_and_hats_let_out_what_they_hold(string drawing, string moves, string kind, int count)
    {
        using var stage = new DrawnStage(drawing).Play(moves);
        Assert.Equal(count, EntitySystem.GetSnapshotList<Tile>().Count(tile => tile.GetType().Name == kind));
    }

    [Fact]
    public void A_basket_gives_a_match_only_yarn_of_its_colour()
    {
        using var stage = new DrawnStage("colours 2; goal yarn 8; board Y*../**../rrgr");
        var basket = EntitySystem.Get<YarnBasketTile>()!;
        // Two colours share the 8 yarns, four each. Three red ones are taken here, and the index
        // is looked up each time because the first red one changes.
        for (var i = 0; i < 3; i++) basket.Destroy(stage.Domain.Judge, basket.GetFirstColorIndex(TileColor.Red));
        stage.Play("2 2 >");
        // Two of the matched pieces touch the basket but only one red yarn is left, so 8 - 3 - 1 =
        // 4 remain. The index -1 means that there is none of the colour.
        Assert.Equal((4, -1), (basket.GetRemainYarn(), basket.GetFirstColorIndex(TileColor.Red)));
    }

    [Fact]
    public void A_large_piece_feels_nothing_beside_a_cell_that_somebody_holds()
    {
        using var stage = new DrawnStage("board W**./rrgr");
        // Only the middle cell is held, yet the whole tray keeps its levels. Without the lock the
        // same match leaves 111.
        stage.Domain.Grid.Lock(new PointI(1, 0), stage.Domain.Judge);
        Assert.Equal("222./___g", Draw(stage.Play("2 1 >")));
    }

    [Fact]
    public void An_ice_cream_waits_for_the_unlock_and_the_next_one_for_its_time()
    {
        using var stage = new DrawnStage("icecreams 1; goal icecream 2; board IV/g.; vent ../+.; spawn i./..");
        var (goal, grid, vent) = ((IcecreamObjective)stage.Goal, stage.Domain.Grid, new PointI(0, 1));
        // One is allowed at a time and one is on the board, so no other may come although two are
        // needed.
        Assert.False(goal.IsSpawnableIcecream());
        Assert.Equal([[], [vent]], goal.GetObjectiveTargets());

        grid.GetTile(vent)!.Exile(stage.Domain.Judge, Tile.DestroyAnimation.None);
        stage.Until(() => grid.GetTile(vent) is IcecreamTile);
        // Held on the vent, the ice cream must not leave even after 60 frames. It counts at once
        // when the lock goes, but the next one is allowed only after some time has passed.
        grid.Lock(vent, stage.Domain.Judge);
        stage.Frames(60);
        Assert.False(grid.GetTile<IcecreamTile>(vent)!.CheckOnVent());
        grid.Unlock(vent, stage.Domain.Judge);
        Assert.Equal((1, false), (goal.CollectedAndWaitingCount, goal.IsSpawnableIcecream()));
        stage.Frames(200);
        Assert.True(goal.IsSpawnableIcecream());
    }

    [Fact]
    public void One_generator_lets_out_an_ice_cream_every_ten_seconds()
    {
        // Nine are allowed and nine needed, so neither number holds the generator back and only
        // its own time does.
        using var stage = new DrawnStage("icecreams 9; goal icecream 9; board gV; vent +.; spawn i.");
        var times = new List<float>();
        var wasThere = false;
        stage.Until(() =>
        {
            var tile = stage.Domain.Grid.GetTile(PointI.Zero, allowNotActive: true);
            if (tile is IcecreamTile && !wasThere) times.Add(Time.Now);
            wasThere = tile is IcecreamTile;
            // Other pieces are removed from the vent, so the generator has to keep supplying. The
            // flag makes each ice cream count once, in the frame in which it first appears,
            // however long it stays.
            if (!wasThere) tile?.Exile(stage.Domain.Judge, Tile.DestroyAnimation.None);
            return times.Count == 3;
        });
        // Between the first and the third lie two intervals, hence 20 seconds.
        Assert.Equal(20, times[2] - times[0], tolerance: 1);
    }

    [Theory]
    [InlineData(3, 3, true)]
    [InlineData(3, 2, false)]
    [InlineData(2, 3, false)]
    public void No_more_ice_creams_come_than_are_allowed_and_needed(int most, int needed, bool comes)
    {
        using var stage = new DrawnStage($"icecreams {most}; goal icecream {needed}; board VII; vent +..; spawn i..");
        // Two are on the board already. A third comes only if both numbers reach 3; either of them
        // at 2 is enough to stop it.
        Assert.Equal(comes, ((IcecreamObjective)stage.Goal).IsSpawnableIcecream());
    }

    [Fact]
    public void An_ice_cream_in_a_portal_still_counts_as_on_the_board()
    {
        using var stage = new DrawnStage("goal icecream 1; board I.V; portal a.A; vent ..+").Begin("2 0");
        stage.Until(() => EntitySystem.Get<Portal>()!.CurrentState == Portal.State.Warp);
        // During the warp it must not be taken for gone, or another one could be let out for a
        // goal that needs just one.
        Assert.Equal(1, ((IcecreamObjective)stage.Goal).CalcSpawnedIcecreamCount());
    }

    [Fact]
    public void The_ice_cream_goal_aims_at_the_way_down_through_portals_to_the_wires_of_an_iron()
    {
        using var stage = new DrawnStage("goal icecream 1; board I.y../g.>VE; portal ..A../a....; wire ...../...+.; vent ...../..+..");
        // The list follows the way down: the cell below the ice cream, which is the entry of the
        // portal, then the exit. The cell under the exit belongs to an iron, so the wire at (3, 1)
        // is named instead.
        Assert.Equal([[], [new(0, 1)], [new(2, 0)], [new PointI(3, 1)]], stage.Goal.GetObjectiveTargets());
    }

    [Theory]
    [InlineData(0, 2)]
    [InlineData(1, 4)]
    [InlineData(3, 0)]
    public void A_hit_scores_the_cells_of_a_box_that_its_square_reaches(int column, int scored)
    {
        using var stage = new DrawnStage("goal button 8; board VB*g/.**.");
        // The expected numbers fit a square of two by two cells with the hit cell at its top left.
        // From column 0 it covers two cells of the box, from column 1 all four, and from column 3
        // none, although the box is next to it.
        Assert.Equal(scored, stage.Goal.GetScoreCells([], [new(column, 0)], DestroyType.Bomb, scores: []).Count);
    }

    [Theory]
    [InlineData("pudding 1; board W**PPV; ice ....1.", 5)]
    [InlineData("button 1; board B*V/**.", 8)]
    [InlineData("yarn 1; board Y*V/**.", 8)]
    public void A_scene_holds_what_is_in_its_large_pieces_once(string drawing, int count)
    {
        using var stage = new DrawnStage("goal " + drawing);
        // The tray counts as 3 and the loose puddings as 2, the one under ice included. A box or
        // basket counts as 8, not 8 for each of its four cells.
        Assert.Equal(count, stage.Goal.GetSceneObjectiveCount(FindOptions.None));
    }

    [Theory]
    [InlineData("summon 0,0 2 of balloon on all; board MH.gby", "1 0")]
    [InlineData("goal flowerpot 2; board TTH; level 2..", "2 0")]
    [InlineData("goal icecream 1; board I/V; vent ./+", "0 1")]
    public void Nothing_stays_of_a_play_that_is_left_at_any_moment(string drawing, string move)
    {
        using var stage = new DrawnStage(drawing);
        stage.Leave();
        // Counted after a first leave, as the entities that outlast a play are the measure for the
        // rounds below.
        var left = EntitySystem.Count<EntityBase>();
        // Leaves after 5, 17, 29 and so on up to 89 frames, so that the play is cut off in
        // different phases of the move, with effects, falling pieces or collecting under way.
        for (var frames = 5; frames < 90; frames += 12)
        {
            stage.Enter();
            stage.Begin(move).Frames(frames);
            stage.Leave();
            Assert.Equal(left, EntitySystem.Count<EntityBase>());
        }
        // The stage is disposed at the end of the test, and this way it is in an entered state
        // then, as in the other tests.
        stage.Enter();
    }

    /// <summary>Draws the board as text. A digit tells how many more hits a piece needs.</summary>
    static string Draw(DrawnStage stage) => stage.Draw(cell => stage.Domain.Grid.GetTile(cell, allowNotActive: true) switch
    {
        null => stage.Domain.StageData.IsBlocked(cell) ? '.' : '_',
        ColorTile tile => "rgybcm"[(int)tile.TileColor],
        LevelTile tile => (char)('0' + tile.Level),
        MultihitTile tile => (char)('0' + tile.GetRemainSlots()),
        IcecreamTile => 'I',
        BombTile => '!',
        OverlayTile => '#',
        _ => '?'
    });
}
