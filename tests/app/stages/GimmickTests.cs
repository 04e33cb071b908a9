/*
 * Plays short scenes on boards drawn as text and compares the board, the goal or the counters with
 * what the rules should leave. DrawnStage reads the drawing, enters the play and runs frames until
 * the board rests; its DrawColors and Draw turn the result back into text. In DrawColors a dot is
 * a blocked cell, an underscore an empty one and a question mark a piece that isn't a plain
 * colour. Boards have no spawn layer, so nothing falls in from outside and each result can be
 * worked out by hand. Tests that need a moment within a turn use Begin, Frames or Until instead of
 * Play.
 */
using Varnok.Protocol;

namespace Tessaly.Tests;

/// <summary>Tests portals, wires, coffee, dye and mufflers, on boards drawn as text.</summary>
public sealed class GimmickTests
{
    /// <summary>
    /// Small letters mark the way in, capitals the way out. In the first case the bomb at (2, 1)
    /// empties column 2; b leaves (0, 1) for (2, 0) and drops to (2, 1), then g takes the same way
    /// and stays at (2, 0).
    /// </summary>
    [Theory]
    [InlineData("board g.y/b.V; portal ..A/a..", "2 1", "_.g/_.b")]
    // The piece waits until the exit of the portal is free.
    [InlineData("board g.y.V; portal a.A..", "4 0", "g.y._")]
    // Two portals in a chain.
    [InlineData("board g.y.b/..c.V; portal a.A.B/..b..", "4 1", "_._.y/..g.c")]
    public void Pieces_fall_through_portals(string drawing, string moves, string expected)
    {
        using var stage = new DrawnStage(drawing);
        Assert.Equal(expected, stage.Play(moves).DrawColors());
    }

    [Fact]
    public void The_way_out_of_one_portal_may_be_the_way_into_the_next()
    {
        using var stage = new DrawnStage("board g.y.b/....V; portal a.A../.....");
        // The drawing has one letter per cell, so the second portal, whose way in is the first
        // one's way out, is added by hand.
        new Portal().Setup(new() { In = new(2, 0), Out = new(4, 0) });
        Assert.Equal("_._.g/....y", stage.Play("4 1").DrawColors());
    }

    [Fact]
    public void A_piece_passes_a_portal_at_full_speed_and_matches_nothing_there()
    {
        // Two pinned r lie beside the way in at (2, 2), so the falling r would complete a row of
        // three if it counted as lying there.
        using var stage = new DrawnStage("board ..r../..H../rrg.y; portal ...../...../..a.A; pin ...../...../11...");
        var piece = stage.Domain.Grid.GetTile(new(2, 0))!;
        // Clears the two cells below the piece and the way out, so that it has gathered speed
        // before it enters and needn't wait.
        foreach (var cell in new PointI[] { new(2, 1), new(2, 2), new(4, 2) }) stage.Domain.Grid.GetTile(cell)!.Exile(stage.Domain.Judge, Tile.DestroyAnimation.None);
        stage.Until(() => piece.CurrentState == Tile.State.Isolated);
        var speed = Speed();
        Assert.True(speed > StageOptions.InitialVeloecity);
        stage.Until(() => piece.CurrentState != Tile.State.Isolated);
        Assert.True(Speed() >= speed);

        float Speed() => piece.Animator.Find<DropAnimation>()!.Velocity;
    }

    [Fact]
    public void A_portal_takes_nothing_during_a_pause()
    {
        using var stage = new DrawnStage("board g.y.V; portal a.A..");
        stage.Stage.IsPaused = true;
        // Frees the way out during the pause, so that only the pause can keep g from passing.
        stage.Domain.Grid.GetTile(new(2, 0))!.Exile(stage.Domain.Judge, Tile.DestroyAnimation.None);
        stage.Frames(60);
        Assert.Equal("g._.?", stage.DrawColors());
        stage.Stage.IsPaused = false;
        stage.Until(() => stage.DrawColors() == "_.g.?");
    }

    /// <summary>
    /// The first move swaps g and r, so the match covers columns 1 to 3 and lights their wires. The
    /// wire in column 4 stays dark, and with it the bulb.
    /// </summary>
    [Theory]
    [InlineData("board ErrgrL; wire .++++.", "3 0 >", "....+.", 1)]
    [InlineData("board EHgbL; wire .+++.", "1 0", ".....", 0)]
    // A box protects the wire, even from the hit that breaks the box. Ice doesn't, even if it holds.
    [InlineData("board EHgbL; wire .+++.; box ..1..", "1 0", "..+..", 1)]
    [InlineData("board EHgbL; wire .+++.; ice ..2..", "1 0", ".....", 0)]
    [InlineData("board EHS_L; wire .+++.", "1 0", "..+..", 1)]
    [InlineData("board EHgbL; wire .+++.; muffler ..o..", "1 0", "..+..", 1)]
    public void Matches_and_bombs_light_wires(string drawing, string moves, string unlit, int bulbsLeft)
    {
        using var stage = new DrawnStage("goal bulb 1; " + drawing).Play(moves);
        Assert.Equal((unlit, bulbsLeft), (stage.Draw(stage.Domain.Wire.IsTurnedOffWire, '+'), stage.Goal.RemainCount));
    }

    [Fact]
    public void A_bulb_behind_another_waits_for_it()
    {
        // The second bomb lights column 3, but the bulb at 2 cuts it off from the battery at 0.
        // Once column 1 is lit too, both bulbs go on in one turn.
        using var stage = new DrawnStage("goal bulb 2; board EVLVL; wire .+.+.");
        Assert.Equal(2, stage.Play("3 0").Goal.RemainCount);
        Assert.Equal(0, stage.Play("1 0").Goal.RemainCount);
    }

    [Fact]
    public void A_scene_with_more_bulbs_than_the_goal_needs_ends_when_all_are_lit()
    {
        // The red goal can't be met on this board and keeps the play going after the first bulb,
        // so that the second can still be lit.
        using var stage = new DrawnStage("goal bulb 1; goal red 9; board EVLVL; wire .+.+.").Play("1 0");
        Assert.Equal((true, false), (stage.Goal.IsCompleted, stage.Goal.IsCompletedOnScene));
        Assert.True(stage.Play("3 0").Goal.IsCompletedOnScene);
    }

    [Fact]
    public void An_iron_asks_only_for_wires_that_lead_to_a_battery()
    {
        using var stage = new DrawnStage("board EVg>/.y../.L..; wire .++./.+../....");
        // The wire at (1, 1) leads only to the bulb below it, so the iron at (3, 0) leaves it out.
        Assert.Equal([new(1, 0), new(2, 0)], EntitySystem.Get<IronTile>()!.GetAllTurnedOffWirePathCell().OrderBy(cell => cell.x));
    }

    [Fact]
    public void Pieces_fall_into_the_cell_of_an_iron_that_has_swept()
    {
        using var stage = new DrawnStage("board ..g../EV>yb; wire ...../.+...; pin ..1../...2.").Play("1 1");
        // The g at (2, 0) still shows as a question mark because of its pin, which also holds it
        // above the cell that the iron has left. Destroying it once takes only the pin, and g
        // falls.
        Assert.Equal("..?../?____", stage.DrawColors());
        stage.Domain.Grid.GetTile(new(2, 0))!.Destroy(stage.Domain.Judge, DestroyType.Bomb, Tile.DestroyAnimation.None);
        Assert.Equal(".._../?_g__", stage.Until(() => stage.Stage.IsStable).DrawColors());
    }

    [Theory]
    [InlineData("goal muffler 1; board Hg; muffler .o")]
    [InlineData("goal box 1; board V>g/E..; wire +../...; box ..3/...")]
    public void A_last_move_wins_by_what_comes_after_its_bomb(string drawing)
    {
        // No move is left while the muffler opens or the iron sweeps, so the play must not be
        // judged before they have finished.
        using var stage = new DrawnStage("moves 1; " + drawing);
        Assert.True(stage.Play("0 0").Stage.Success);
    }

    [Fact]
    public void The_board_does_not_rest_while_an_iron_heats_up()
    {
        using var stage = new DrawnStage("goal box 1; board V.Eg>b; wire ...+..; box .....3");
        // The last wire turns on after everything else has ended, as the very last effect of a move may do.
        stage.Stage.WaitIdle();
        stage.Domain.Wire.TurnOnWire(new(3, 0));
        // If the board counted as resting while the iron heats up, the wait would end at once,
        // with the box unbroken and no success.
        Assert.True(stage.Until(() => stage.Stage.IsStable).Stage.Success);
    }

    [Theory]
    // When a match beside it or a bomb wipes coffee away, the rest doesn't spread.
    [InlineData("board rrgr.Sb/S......", "2 0 >", ".....S./.......")]
    [InlineData("board HS.../...Sb", "0 0", "...../...S.")]
    // Otherwise coffee spreads, even over a bomb but not under a pin.
    [InlineData("board V.Sb", "0 0", "..SS")]
    [InlineData("board V.gSH; pin ..1..", "0 0", "...SS")]
    public void Coffee_spreads_in_turns_in_which_none_is_wiped(string drawing, string moves, string expected)
    {
        using var stage = new DrawnStage($"goal coffee {drawing.Count('S')}; {drawing}").Play(moves);
        // The remaining count follows the board and can grow: a goal of 1 stands at 2 once the
        // single coffee has spread.
        Assert.Equal((expected, expected.Count('S')), (stage.Draw(stage.Domain.CoffeeChecker.IsCoffee, 'S'), stage.Goal.RemainCount));
    }

    [Fact]
    public void Coffee_keeps_off_the_match_of_a_move_that_cuts_the_turn_short()
    {
        using var stage = new DrawnStage("goal coffee 1; board V.rrgr/...S..");
        // The second move begins in the same frame as the first. Its match at columns 2 to 4
        // touches the coffee at (3, 1), which has to be wiped before it spreads.
        stage.Begin("0 0").Begin("4 0 >").Until(() => stage.Stage.IsStable);
        Assert.Equal((0, "_.___g/..._.."), (stage.Domain.CoffeeChecker.Count, stage.DrawColors()));
    }

    [Fact]
    public void The_first_summoned_coffee_rests_for_a_turn()
    {
        using var stage = new DrawnStage("board V.V.gb");
        // Coffee is added while the turn is running. Nothing is wiped in that turn, yet the count
        // stays at 1; only the next turn spreads it to (5, 0).
        stage.Begin("0 0").Domain.CoffeeChecker.AddCoffee(new(4, 0));
        Assert.Equal(1, stage.Until(() => stage.Stage.IsStable).Domain.CoffeeChecker.Count);
        Assert.Equal(2, stage.Play("2 0").Domain.CoffeeChecker.Count);
    }

    /// <summary>
    /// A match that touches dye spreads it over all its cells, while a rocket leaves dye only from
    /// the first dyed cell onwards: from column 2 it reaches 3 and 4, but not 0 and 1. A bomb that
    /// is swapped takes along the dye of the cell it came from.
    /// </summary>
    [Theory]
    [InlineData("board rrgrb; dye *....", "2 0 >", "***..")]
    [InlineData("board rrgrb; dye ...*.", "2 0 >", "...*.")]
    // A rocket takes dye along. Boxes and coffee don't get any, but pieces under a pin do.
    [InlineData("board Hgb_y; dye ..*..", "0 0", "..***")]
    [InlineData("board HgbSy; dye *....; box .1...; pin ..1..", "0 0", "*.*.*")]
    [InlineData("board H__; dye *..; muffler .o<", "0 0", "*..")]
    [InlineData("board Vg/.b; dye *./..", "0 0 >", "**/.*")]
    [InlineData("board gV/b.; dye .*/..", "0 0 >", "**/*.")]
    [InlineData("board HVg; dye *..", "0 0 >", "***")]
    [InlineData("board HDg../..b../....y", "0 0", "***../..*../.....")]
    // A butterfly brings no dye to a box.
    [InlineData("board F....g; dye *.....; box .....1", "0 0", "*.....")]
    public void Dye_spreads_with_matches_and_bombs(string drawing, string moves, string expected)
    {
        using var stage = new DrawnStage("goal dye; " + drawing);
        Assert.False(stage.Goal.IsCompleted);
        Assert.Equal(expected, stage.Play(moves).Draw(EntitySystem.Get<Dye>()!.IsSpread, '*'));
        // What remains is counted in cells without dye: five cells of which three are dyed leave
        // 2.
        Assert.Equal(stage.Domain.StageData.Cells.Count - expected.Count('*'), stage.Goal.RemainCount);
    }

    [Fact]
    public void A_butterfly_carries_dye_to_where_it_lands()
    {
        using var stage = new DrawnStage("goal dye; board F....g; dye *.....");
        Assert.True(stage.Play("0 0").Stage.Success);
    }

    [Fact]
    public void The_dye_goal_knows_what_a_move_is_worth()
    {
        using var stage = new DrawnStage("goal dye; board HgbyDc; dye ..*...; box .....1");
        List<PointI> row = [.. stage.Domain.StageData.Cells];
        // The D at 4 comes first, then the open cells, and the box last. Column 2 is missing
        // because it has dye already.
        Assert.Equal([[4], [0, 1, 3], [5]], stage.Goal.GetObjectiveTargets().Select(cells => cells.Select(cell => cell.x)));
        // The rocket starts at 0 but meets dye only at 2, so just the cells after that count. A
        // match of 1 to 3 includes the dyed cell and gains the other two; one of 3 to 5 has no dye
        // to spread.
        Assert.Equal(row[3..], stage.Goal.GetScoreCells([row[0]], row, DestroyType.Bomb, scores: []).Keys);
        Assert.Equal([row[1], row[3]], stage.Goal.GetScoreCells(row[1..4], row[1..4], DestroyType.Match, scores: []).Keys);
        Assert.Empty(stage.Goal.GetScoreCells(row[3..], row[3..], DestroyType.Match, scores: []));
    }

    /// <summary>
    /// Arrows lead to the o, and that end opens first: "&gt;&gt;&gt;o" becomes "ooo." after one
    /// hit. In ".&gt;oo" there are two mufflers, so one bomb opens a cell of each and finishes the
    /// shorter.
    /// </summary>
    [Theory]
    // A match opens one cell, however many of its pieces are beside the muffler, and so does a bomb, however much of it is hit.
    [InlineData("board rrgr/byby; muffler ..../>>>o; pin ..../1111", "2 0 >", "..../ooo.", 1)]
    [InlineData("board Hgby; muffler .>>o", "0 0", ".oo.", 1)]
    [InlineData("board Hgby; muffler .>oo", "0 0", ".o..", 1)]
    [InlineData("board Hgb/..V; muffler .>o/...; pin ..1/...", "2 1, 0 0", ".../...", 0)]
    [InlineData("board rrbrggyg/bybybyby; muffler ......../>>>>>>>o; pin ......../11111111", "6 0 >, 2 0 >", "......../oooooo..", 1)]
    // A cube opens one cell if it destroys colours beside the muffler, and a double bomb one for each explosion.
    [InlineData("board Qrgr/.byb; muffler ..../.>>o", "0 0 >", "..../.oo.", 1)]
    [InlineData("board RRg/..b/..y; muffler ..v/..v/..o", "0 0 >", "..o/.../...", 1)]
    public void A_muffler_comes_undone_from_its_tail(string drawing, string moves, string covered, int left)
    {
        // Reads the drawing once beforehand to count its mufflers, as the goal counts whole
        // mufflers and not their cells.
        using var stage = new DrawnStage($"goal muffler {DrawnStage.Read(drawing).Mufflers.Count}; {drawing}").Play(moves);
        Assert.Equal((covered, left), (stage.Draw(stage.Domain.Muffler.IsMufflerCell, 'o'), stage.Goal.RemainCount));
    }

    /// <summary>A cube that is set off by another bomb destroys one of the colours that are counted here.</summary>
    [Fact]
    public void Colours_under_a_muffler_count_once_they_lie_free()
    {
        using var stage = new DrawnStage("board rrgr/byby; muffler ..../>>>o; pin ..../1111");
        var counter = stage.Domain.TileCounter;
        Assert.Equal([TileColor.Red, TileColor.Green], counter.GetExistsColors());
        stage.Play("2 0 >");
        // The match removes the reds and opens (3, 1), where a y lies. The b pieces are still
        // covered and don't count.
        Assert.Equal([TileColor.Green, TileColor.Yellow], counter.GetExistsColors());
        Assert.False(counter.IsStale());
    }

    [Fact]
    public void Colours_that_fall_in_under_a_muffler_and_out_again_are_counted_as_they_lie()
    {
        using var stage = new DrawnStage("board r/y/g/H; muffler ./o/./.").Play("0 3");
        Assert.Equal("_/r/y/g", stage.DrawColors());
        // Everything drops by one cell: r ends under the muffler at (0, 1) and no longer counts,
        // while y has come out from under it.
        Assert.Equal([TileColor.Green, TileColor.Yellow], stage.Domain.TileCounter.GetExistsColors());
    }

    [Fact]
    public void The_muffler_goal_aims_at_one_cell_of_each_and_measures_by_cells()
    {
        using var stage = new DrawnStage("goal muffler 2; board Hgby/.ygb; muffler .>>o/...o");
        List<PointI> upper = [new(1, 0), new(2, 0), new(3, 0)];
        Assert.Equal([0, 1], stage.Goal.GetObjectiveTargets()[0].Select(cell => cell.y).Order());
        // A bomb opens one cell per muffler, so three hit cells of the same one score once. The
        // match at (2, 1) lies beside both mufflers and scores for each.
        Assert.Equal([upper[0]], stage.Goal.GetScoreCells([], upper, DestroyType.Bomb, scores: []).Keys);
        Assert.Equal([new(2, 0), new(3, 1)], stage.Goal.GetScoreCells([new(2, 1)], [], DestroyType.Match, scores: []).Keys.OrderBy(cell => cell.y));
        // The two mufflers cover four cells. One opens, which makes a progress of 0.25 with 3 to
        // go.
        Assert.Equal((0.25f, 3), (stage.Play("0 0").Goal.GetPieceProgress(), stage.Goal.GetPieceCount()));
    }

    [Fact]
    public void The_bulb_goal_aims_at_unlit_wires_and_measures_by_them()
    {
        using var stage = new DrawnStage("goal bulb 1; board EVgL; wire .++.").Play("1 0");
        Assert.Equal([[new PointI(2, 0)]], stage.Goal.GetObjectiveTargets());
        Assert.Equal([new(2, 0)], stage.Goal.GetScoreCells([], stage.Domain.StageData.Cells, DestroyType.Bomb, scores: []).Keys);
        Assert.Equal((0.5f, 1), (stage.Goal.GetPieceProgress(), stage.Goal.GetPieceCount()));
    }

    /// <summary>Whether the goal is near is measured by cells, but the banner names the number on the panel.</summary>
    [Theory]
    [InlineData("goal bulb 1; board EHgbyrgbyrL; wire .+++++++++.; box ........11.", "1 0", "LastOne")]
    [InlineData("goal muffler 1; board VVVVVVVV/gbgbgbgb; muffler ......../>>>>>>>o; pin ......../11111111", "7 0, 6 0", "")]
    [InlineData("goal muffler 1; board VVVVVVVV/gbgbgbgb; muffler ......../>>>>>>>o; pin ......../11111111", "7 0, 6 0, 5 0, 4 0, 3 0, 2 0", "LastOne")]
    [InlineData("goal muffler 2; board VVVVVVVV/gbgbgbgb; muffler ......../>>>o>>>o; pin ......../11111111", "7 0, 6 0, 5 0, 3 0, 2 0, 1 0", "FewLeft/2")]
    public void The_banner_says_what_the_panel_says(string drawing, string moves, string banner)
    {
        using var stage = new DrawnStage(drawing).Play(moves);
        stage.Frames(20);
        // Looks for all the names and not just the expected one, so that a second banner would
        // fail the test too. An empty string stands for none.
        Assert.Equal([banner], new[] { "LastOne", "FewLeft/2", "FewLeft/3", "FewLeft/4", "FewLeft/5" }
            .Where(name => PlayTarget.Shows("NoticeLeft/" + name)).DefaultIfEmpty(""));
    }

    [Theory]
    [InlineData(ObjectiveType.Coffee, "board Hg", true)]
    [InlineData(ObjectiveType.Dye, "board Hg; dye **", true)]
    [InlineData(ObjectiveType.Dye, "board Hg", false)]
    public void A_goal_that_is_read_off_the_board_may_be_met_at_the_start(ObjectiveType type, string drawing, bool isMet)
    {
        // A stage with this goal can't be read from text, so it is added afterwards.
        using var stage = new DrawnStage(drawing);
        var goal = Objective.Create(type);
        // The count of 3 doesn't decide here: without coffee on the board that goal is met at
        // once, and dye is judged by the cells it covers.
        goal.Setup(new(type, 0, 3));
        Assert.Equal(isMet, goal.IsCompleted);
    }

    [Theory]
    [InlineData("board g.y/b.H; portal ..A/a..", "2 1")]
    [InlineData("board V.Sb", "0 0")]
    [InlineData("board Hgby; dye *...; muffler ..>o", "0 0")]
    [InlineData("board EHLg>b; wire .+.+..", "1 0")]
    public void Nothing_stays_of_a_play_that_is_left_at_any_moment(string drawing, string move)
    {
        using var stage = new DrawnStage(drawing);
        // Enter returns once the play is ready, so this count and the later ones are taken at the
        // same point of a play.
        var fresh = Census();
        // Leaves after 5, 12, 19 and so on up to 117 frames, so that the play breaks off in
        // different phases of the move. Rounds share one stage, which lets small leftovers add up.
        for (var frames = 5; frames < 120; frames += 7)
        {
            stage.Begin(move).Frames(frames);
            stage.Leave();
            stage.Enter();
            Assert.Equal(fresh, Census());
        }

        static (int Entities, int Nodes) Census() => (EntitySystem.Count<EntityBase>(), CountNodes(TransformEx.Find("2DRoot")!));
        // Counts the node itself and, by recursion, everything below it, so a leftover is found at
        // any depth.
        static int CountNodes(Transform top) => 1 + Enumerable.Range(0, top.ChildCount).Sum(i => CountNodes(top.GetChild(i)));
    }
}
