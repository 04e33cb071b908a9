/*
 * Tests the town in play: props and arrows, walking and taken cells, clicks, gestures, small
 * bubbles, and where people and the player are found again. The tests act through the town's
 * modules or dispatch the events of scenes and selections, let frames pass for walks and fades,
 * and then read the scene or the storage. Unless a test loads another map, cells and props are
 * those of ZirizHouse. Chore.Execute starts a routine, and its result tells whether that still
 * runs.
 */
using Varnok.Protocol;
using static Varnok.CharacterAnimation;

namespace Tessaly.Tests;

public class TownTests : RunningTown
{
    static List<RectTransform> Arrows => GameSystem.FindModule<TownPortalModule>()!.GetIndicatorList();

    [Fact]
    public void A_prop_has_one_arrow_and_blocks_only_while_it_is_shown()
    {
        // All four changes go to the same stairs in one call. The last one decides, and the three
        // that show the stairs must make a single arrow.
        ShowStairs(true, false, true, true);
        Assert.Single(Arrows);
        Assert.False(Grid.IsMovable(new(6, 7)));
        ShowStairs(false, true, false);
        Assert.Empty(Arrows);
        Assert.True(Grid.IsMovable(new(6, 7)));

        void ShowStairs(params bool[] states)
        {
            Town.ApplyPropChanges(states.Select(state => new PropChangeData { ViewType = TownViewType.Prop, PropName = "stairs_new", IsActive = state }));
            Game.Frames(20);
        }
    }

    [Fact]
    public void A_map_that_cannot_be_read_leaves_the_old_one_whole_and_the_curtain_open()
    {
        var portal = Chore.Execute(GameSystem.FindModule<TownPortalModule>()!.PortalTo("Cellar"));
        Game.Until(() => portal.IsDone && RunningGame.IsAt(AppStateModule.State.Town), "through the portal");
        Assert.Single(Game.Problems.Take(), line => line.Contains("TownStorage load FAILED."));
        Assert.Equal("ZirizHouse", Town.CurrentMap);
        // The floor's picture must still exist, so nothing of the old map may be released before
        // the new one has been read.
        Assert.True(Town.FindObjectFromScene(TownViewType.Floor, "floor_new")!.GetComponent<SpriteRenderer>()!.Sprite);
        Assert.Single(Arrows);
    }

    [Fact]
    public void Ziriz_walks_around_the_table_and_is_found_there_after_a_visit_to_the_attic()
    {
        Assert.InRange(Ziriz.GetBounds().Size.Y, 1, 1.3f);
        var walk = Chore.Execute(Ziriz.PlayMove(new PointI(2, 5)));
        // While she walks, she leaves a gesture out and faces the way she goes.
        Assert.True(Chore.Execute(Ziriz.PlayAnimation(AnimType.Hey, skipWhenForegroundClicked: false, repeat: 1)).IsDone);
        // Both are kept from one check to the next, so a step is compared with the direction faced
        // before it. If X goes from 1.00 to 0.97, the way is -0.03 and the facing must have been
        // LeftDown.
        var (x, facing) = (Ziriz.GetSceneNode().Transform.Position.X, Ziriz.Direction);
        Game.Until(() =>
        {
            Assert.True(Grid.IsMovable(Ziriz.CellPosition));
            var way = Ziriz.GetSceneNode().Transform.Position.X - x;
            if (Math.Abs(way) > 0.001f) Assert.Equal(way < 0 ? Character.MoveDirection.LeftDown : Character.MoveDirection.RightDown, facing);
            (x, facing) = (x + way, Ziriz.Direction);
            return walk.IsDone;
        }, "walking");
        Town.LoadScene("ZirizHouse", "ZirizAttic");
        Assert.Equal(new PointI(2, 2), Ziriz.CellPosition);
        Town.LoadScene("ZirizHouse");
        // The cell she walked to was remembered for the house, apart from her place in the attic.
        Assert.Equal(new PointI(2, 5), Ziriz.CellPosition);
        Assert.True(Ziriz.GetSortingOrder() < Town.FindObjectFromScene(TownViewType.Prop, "cutting_table_new")!.GetComponent<SortingGroup>()!.SortingOrder);
    }

    [Fact]
    public void A_click_takes_whoever_stands_in_front()
    {
        var vudivu = People.FindCharacter("vudivu")!;
        Ziriz.SetPosition(new PointI(3, 3));
        vudivu.SetPosition(new PointI(4, 4));
        var (front, back) = (Ziriz.GetBounds(), vudivu.GetBounds());
        // A point just below the top of Ziriz' bounds. The next check makes sure that it lies
        // within Vudivu's too; without that overlap the test would prove nothing about who is in
        // front.
        var common = new Vector2(front.Center.X, front.Max.Y - 0.1f);
        Assert.True(back.Contains(new(common, 0)));
        Assert.Same(Ziriz, People.FindCharacterByContainedPoint(common));
    }

    [Fact]
    public void Nobody_walks_to_or_stays_on_a_cell_that_is_taken()
    {
        var taken = People.FindCharacter("vudivu")!.CellPosition;
        Assert.Empty(Grid.CalcMovePath(Ziriz, GridMap.CenterOf(taken)));
        Game.Problems.Expect("경로가 없습니다");
        // SetPosition puts her on the cell although it is occupied; the forced load of the same
        // map is what moves her elsewhere.
        Ziriz.SetPosition(taken);
        Town.LoadScene("ZirizHouse", forcedLoad: true);
        Assert.Equal(new PointI(3, 2), Ziriz.CellPosition);
    }

    [Fact]
    public void A_random_place_to_walk_to_is_never_behind_somebody()
    {
        // Ziriz stands in the front corner with room for one step, and the others stand around that.
        Grid.InitializeMovableState();
        Ziriz.SetPosition(PointI.Zero);
        foreach (var (guest, cell) in ((string, PointI)[])[("nilo", new(0, 1)), ("fenn", new(1, 1)), ("kayla", new(2, 0))])
            People.CreateCharacter(guest, GridMap.CenterOf(cell));
        // The others take (0, 1), (1, 1) and (2, 0), which leaves (1, 0) as the only cell she can
        // reach. Once that is closed too, PointI.MinusOne stands for no place at all.
        Assert.Equal(new PointI(1, 0), Grid.GetRandomMovablePosition(Ziriz));
        Grid.Cells[1, 0]!.IsMovable = false;
        Assert.Equal(PointI.MinusOne, Grid.GetRandomMovablePosition(Ziriz));
    }

    [Fact]
    public void A_script_whose_walk_is_cut_off_leaves_no_second_walk_running()
    {
        Chore.Execute(Stroll);
        Game.Frames(10);
        // A walk to where she already stands cuts off the first walk of Stroll. The script could
        // then go on to its second yield and set her walking again, which is what the standstill
        // below rules out.
        Chore.Execute(Ziriz.PlayMove(Ziriz.Position));
        Game.Frames(10);
        Ziriz.ChangeState(Character.State.Idle, recurrentable: true);
        var place = Ziriz.Position;
        Game.Frames(30);
        Assert.Equal(place, Ziriz.Position);

        static System.Collections.IEnumerator Stroll()
        {
            yield return Ziriz.PlayMove(new PointI(2, 5));
            yield return Ziriz.PlayMove(new PointI(2, 5));
        }
    }

    [Fact]
    public void People_and_arrows_go_with_the_world_map_and_come_back()
    {
        var arrows = SceneNodeEx.Find<CanvasGroup>("UIRoot/TownCanvas/PortalGroup")!;
        GameSystem.FindModule<WorldMapModule>()!.Open();
        Game.Frames(15);
        // Caught in the middle of the fade, which shows that people do not vanish at one stroke.
        Assert.InRange(Ziriz.GetRigCharacter().Skeleton.Alpha, 0.05f, 0.95f);
        Game.Frames(45);
        AssertShown(false);
        Game.Press(KeyCode.Escape);
        Game.Frames(90);
        AssertShown(true);

        void AssertShown(bool isShown)
        {
            var alpha = isShown ? 1f : 0f;
            Assert.All(People.GetCharacters(), somebody => Assert.Equal(alpha, somebody.GetRigCharacter().Skeleton.Alpha, 0.001f));
            Assert.Equal(isShown, Arrows[0].Node.ActiveSelf);
            Assert.Equal(alpha, arrows.Alpha, 0.01f);
        }
    }

    [Fact]
    public void Arrows_are_away_during_a_scene()
    {
        // No scene is played; the two events alone must take the arrows away and bring them back.
        new TownCutscene.CutsceneStarted().Dispatch();
        Game.Frames(30);
        Assert.False(Arrows[0].Node.ActiveSelf);
        new TownCutscene.CutsceneEnded().Dispatch();
        Game.Frames(30);
        Assert.True(Arrows[0].Node.ActiveSelf);
    }

    [Fact]
    public void A_prop_bounces_at_a_click_and_keeps_its_size_however_quick_the_next_one_is()
    {
        var sofa = Town.FindObjectFromScene(TownViewType.Prop, "sofa_new")!;
        var size = sofa.LocalScale;
        var middle = Camera.WorldToScreen(sofa.GetComponent<SpriteRenderer>()!.Bounds.Center).AsVector2();
        Assert.True(GameSystem.FindModule<TownCanvasController>()!.CheckAndProcessPropClicked(middle));
        Game.Frames(4);
        Assert.True(sofa.LocalScale.X < size.X);
        // Starts while the sofa is still shrunk. A bounce that took this scale for the normal one
        // would leave the sofa small for good.
        sofa.GetComponent<Prop>()!.PlayBounceAnimation();
        Game.Frames(30);
        Assert.Equal(size, sofa.LocalScale);
    }

    [Fact]
    public void Gestures_end_also_when_nothing_plays_and_animals_have_theirs()
    {
        People.UnlockCharacter("thimble");
        Town.ReapplyCurrentTownCharacter();
        var meow = Chore.Execute(People.FindCharacter("thimble")!.PlayAnimation(AnimType.Talking1, skipWhenForegroundClicked: false, repeat: 2));
        Assert.True(meow.IsExecuting);
        Game.Until(() => meow.IsDone, "meowing");
        Ziriz.Animate(AnimType.Hey);
        Assert.Equal(Character.State.Animate, Ziriz.CurrentState);
        Game.Until(() => Ziriz.CurrentState == Character.State.Idle, "waving");
        Town.LoadScene("Showroom");
        // The mannequin's gesture is done in the same moment it starts, so a script that waits for
        // it is not held up.
        Assert.True(Chore.Execute(People.FindCharacter("mannequin_01")!.PlayAnimation(AnimType.Hey, skipWhenForegroundClicked: false, repeat: 1)).IsDone);
    }

    [Fact]
    public void A_selection_that_has_ended_pauses_nobody()
    {
        new TownCanvasController.CharacterSelectionStarted { TargetCharacter = Ziriz }.Dispatch();
        // Ended before a single frame has been asked for, so a pause that sets in late would still
        // hit Ziriz during the 60 frames.
        new TownCanvasController.CharacterSelectionEnded().Dispatch();
        Game.Frames(60);
        Assert.Equal(Character.State.Idle, Ziriz.CurrentState);
    }

    [Fact]
    public void The_small_bubble_stays_in_the_window_and_points_at_its_speaker()
    {
        Chore.Execute(Ziriz.PlaySpeech(CharacterSpeech.SpeechType.Town, CharacterSpeech.BubbleType.Talk, "Over here!"));
        Game.Frames(20);
        var bubble = (RectTransform)PlayTarget.Find("TownBubble")!.Transform;
        var corners = new Vector3[4];
        (Vector3 Away, string Tip)[] places = [(Vector3.Zero, "TipLB"), (new(9, 0, 0), "TipRB"), (new(0, 6, 0), "TipLT"), (new(9, 6, 0), "TipRT")];
        foreach (var (away, tip) in places)
        {
            // Puts the speaker at the given distance from the middle of the view: with (9, 0, 0)
            // she is 9 units to the right, where the bubble has to stay within the window and
            // point with TipRB.
            Camera.Transform.SetLocalPositionXY((Ziriz.GetSceneNode().Transform.Position - away).AsVector2());
            Game.Frames(1);
            Assert.Equal(tip, Assert.Single(places, place => RunningGame.Shows("TownBubble/" + place.Tip)).Tip);
            bubble.GetWorldCorners(corners);
            Assert.All(corners, corner => Assert.True(Screen.SafeArea.Contains(SceneNodeEx.Find<Camera>("UIRoot/Camera")!.WorldToScreen(corner).AsVector2())));
        }
    }

    [Fact]
    public void The_small_bubble_changes_sides_before_it_hides_a_face()
    {
        var vudivu = People.FindCharacter("vudivu")!.GetSceneNode().Transform;
        // TipLB is also what the test above expects for a speaker in the middle, so the second row
        // is the one where the bubble has to change sides.
        foreach (var (neighbour, tip) in new[] { (-0.6f, "TipLB"), (0.6f, "TipRB") })
        {
            vudivu.Position = Ziriz.GetSceneNode().Transform.Position + new Vector3(neighbour, 0.3f, 0);
            Camera.Transform.SetLocalPositionXY(Ziriz.GetSceneNode().Transform.Position.AsVector2());
            Chore.Execute(Ziriz.PlaySpeech(CharacterSpeech.SpeechType.Town, CharacterSpeech.BubbleType.Talk, "Over here!"));
            Game.Frames(20);
            Assert.True(RunningGame.Shows("TownBubble/" + tip), tip);
        }
    }

    [Fact]
    public void The_bubble_of_somebody_out_of_sight_leads_to_them()
    {
        TownCameraController.FocusPosition(new(9, 9, 0), cameraSize: 1.5f, duration: 0);
        var speech = Chore.Execute(Ziriz.PlaySpeech(CharacterSpeech.SpeechType.Town, CharacterSpeech.BubbleType.Talk, "Over here!"));
        Game.Frames(30);
        // The click takes the camera to the speaker and must leave it in Idle; the line itself
        // goes on until its time is over.
        Game.Click("TownBubble");
        Assert.Equal(Ziriz.GetSceneNode().Transform.Position.X, Camera.Transform.Position.X, 0.05f);
        Assert.Equal(TownCameraController.State.Idle, TownCameraController.GetCameraMode());
        Game.Until(() => speech.IsDone, "reading");
        Assert.False(RunningGame.Shows("TownBubble"));
    }

    [Fact]
    public void The_town_begins_in_the_region_that_was_left()
    {
        // Only an open region is entered again after the title.
        GameSystem.FindModule<WorldMapModule>()!.Dev_UnlockAllRegion();
        Town.LoadScene("MarinaBeach");
        Game.GoTo(AppStateModule.State.Title, new AppStateModule.ExitCall());
        Game.GoTo(AppStateModule.State.Town, new AppStateModule.StartTownCall());
        Assert.Equal("MarinaBeach", Town.CurrentRegionId);
    }

    [Fact]
    public void Who_knows_the_showroom_begins_each_new_day_there_and_nobody_begins_at_an_event()
    {
        (string Last, int DaysAgo, bool KnowsShowroom, string Start)[] cases =
        [
            ("MarinaBeach", 1, false, "MarinaBeach"), ("MarinaBeach", 0, true, "MarinaBeach"), ("MarinaBeach", 1, true, "Showroom"),
            ("DizadaRiruva", 0, true, "ZirizHouse"), ("DizadaRiruva", 1, false, "ZirizHouse")
        ];
        // The showroom needs both a day gone by and an earlier visit, and the event region gives
        // way to the house in both of its rows. The correction works on the stored visit, so each
        // row sets it up anew.
        foreach (var (last, daysAgo, knowsShowroom, start) in cases)
        {
            (BasicStorage.LastVisitStoryId, BasicStorage.LastVisitStoryTime) = (last, TimeModule.Now().AddDays(-daysAgo));
            BasicStorage.MannequinRegionVisited = knowsShowroom;
            TownModule.CorrectLastVisitRegionId();
            Assert.Equal(start, BasicStorage.GetLastVisitRegionId());
        }
    }

    [Theory]
    [InlineData("ZirizHouse", "ziriz")]
    [InlineData("Story02", "")]     // from a save with other maps
    public void Only_the_partners_stay_where_they_were_left(string alsoSaved, string kept)
    {
        var saved = BasicStorage.CharacterArrangementInfo;
        saved.Raw.Clear();
        // In the first row the house entry of Ziriz is written twice under the same keys and
        // counts once. Olga and the entry in the showroom have to go.
        foreach (var (region, character) in ((string, string)[])[("ZirizHouse", "ziriz"), ("ZirizHouse", "olga"), ("Showroom", "ziriz"), (alsoSaved, "ziriz")])
            BasicStorage.UpdateCharacterArrangementInfo(region, character, new() { Position = new(2, 2) });
        CharacterViewModule.CorrectCharacterArrangementHistory();
        Assert.Equal(kept, string.Join(", ", saved.Raw.Values.SelectMany(people => people.Keys)));
    }
}
