/*
 * Plays short scripts through TownCutscene in a running town and checks what skips, stops, hitches
 * and auto-play leave behind. Play turns a list of actions into a script and returns a signal that
 * triggers at the end of the scene; the tests then move time on with Game.Frames or Game.Until and
 * press buttons on the canvas. IsRecorded reads the story's history of prop changes, and
 * AssertTownIsBack waits until scene, state and camera have returned to the town.
 */
using Varnok.Protocol;
using static Varnok.TownCutsceneAction;

namespace Tessaly.Tests;

public sealed class CutsceneTests : RunningTown
{
    const string SKIP = "CutsceneCanvas/SkipButton";

    static TownCutscene Player => GameSystem.FindModule<TownCutscene>()!;

    /// <summary>
    /// Spawning puts the character in the middle of the cell: (3.7, 2.2) lies in cell (3, 2) and
    /// becomes (3.5, 2.5).
    /// </summary>
    static TownCutsceneSpawnAction Spawn => new() { CharacterId = "ziriz", Position = new(3.7f, 2.2f) };
    /// <summary>
    /// Makes a new action at each use, so a test that changes one has to keep it in a local first.
    /// </summary>
    static TownCutsceneSpeechAction Line => new() { CharacterId = "ziriz", Content = "Hello." };

    /// <summary>
    /// IsActive keeps its default of false, which makes the change hide the prop and is what
    /// IsRecorded looks for.
    /// </summary>
    static TownCutscenePropAction Hide(string prop, float delay = 0) => new()
    {
        PropChangeDataList = [new() { ViewType = TownViewType.Prop, PropName = prop, Delay = delay }],
        Timing = ActionTiming.Immediate,
    };

    static ChoreSignal Play(List<TownCutsceneAction> actions, Action? funcOnEnd = null)
    {
        var script = new TownCutsceneData();
        actions.ForEach(script.AddAction);
        Player.SetMenuVisible(isVisible: false);
        return Player.Play(script, isFirst: true, isLast: true, useSkipButton: true, useAutoPlayToggle: true, funcOnEnd);
    }

    static bool IsRecorded(string prop) => StoryStorage.GetPropChangeHistory("ZirizHouse").Exists(change => change.PropName == prop && !change.IsActive);

    void AssertTownIsBack(ChoreSignal scene)
    {
        Game.Until(() => scene.IsTriggered && RunningGame.IsAt(AppStateModule.State.Town), "to the end of the scene");
        Assert.False(RunningGame.Shows("CutsceneCanvas"));
        Game.Until(() => TownCameraController.GetCameraMode() == TownCameraController.State.Idle, "getting the camera back");
    }

    [Fact]
    public void A_skip_ends_walks_at_once_and_stops_before_what_it_must_not_leave_out()
    {
        var scene = Play(
        [
            Spawn, new TownCutsceneMoveAction { CharacterId = "ziriz", MoveTo = new(0, 0) }, Line,
            new TownCutsceneMoveAction { CharacterId = "ziriz", MoveTo = new(5, 1), Delay = 60 }, Hide("sofa_new"), Line,
        ]);
        Assert.Equal(new PointF(3.5f, 2.5f), Ziriz.Position);
        Game.Click(SKIP);
        // The click alone is enough: the skip drops the Delay of 60 and puts the character at the
        // end of the second walk, with no destination left.
        Assert.Equal(new PointI(5, 1), Ziriz.CellPosition);
        Assert.Equal(PointI.MinusOne, Ziriz.CellMoveDestination);

        // The change of the prop must still be played. The scene then waits at the last line,
        // without a curtain, until the foreground is clicked.
        Game.Frames(300);
        Assert.True(IsRecorded("sofa_new") && Player.IsOnPlaying && !TransitionManager.OnTransition);
        Game.Click("CutsceneCanvas/Foreground");
        AssertTownIsBack(scene);
    }

    [Fact]
    public void The_skip_button_stays_away_until_the_last_of_two_changes_has_ended()
    {
        Play([Spawn, Hide("sofa_new"), Hide("stove_new", delay: 2), Line]);
        Game.Until(() => IsRecorded("sofa_new"), "the first change");
        // Half a second later the second change, delayed by 2 seconds, is still to come, so the
        // button must not be back.
        Game.Frames(30);
        Assert.False(RunningGame.Shows(SKIP));
        Game.Until(() => RunningGame.Shows(SKIP), "getting the button back");
        Assert.True(IsRecorded("stove_new"));
    }

    [Fact]
    public void A_line_waits_for_a_camera_that_a_hitch_has_slowed()
    {
        Play([Spawn, new TownCutsceneCameraAction { TargetPosition = new(1, 2, 0), CameraSize = 1.3f }, Line]);
        // One frame that lasts a whole second. The line may appear only when the camera has its
        // exact final size.
        Game.Frames(1, seconds: 1);
        Game.Until(() => RunningGame.Shows("CursorImage"), "the line");
        Assert.Equal(1.3f, Camera.OrthographicSize);
    }

    [Fact]
    public void Where_a_prop_was_people_can_walk_and_a_mere_visit_unlocks_no_region()
    {
        StoryStorage.UnlockedEpisodes.Remove("KaylaCircus");
        var sofa = Town.FindObjectFromScene(TownViewType.Prop, "sofa_new")!.GetComponent<Prop>()!.Bottom;
        Assert.False(Grid.IsMovable(sofa));
        Play([Hide("sofa_new"), Spawn, Line, new TownCutsceneMapAction { EpisodeId = "KaylaCircus", PreventUnlock = true }, Spawn, Line]);
        Game.Until(() => RunningGame.Shows("CursorImage"), "the line");
        Assert.True(Grid.IsMovable(sofa));
        Game.Click("CutsceneCanvas/Foreground");
        Game.Until(() => Town.CurrentRegionId == "KaylaCircus", "the circus");
        Assert.False(StoryStorage.CheckRegionUnlocked("KaylaCircus"));
    }

    [Fact]
    public void The_call_at_the_end_comes_behind_the_curtain_of_the_skip()
    {
        // Stays null if the call never comes, and Assert.True fails on null as it does on false.
        bool? wasCovered = null;
        var scene = Play([Spawn, Line, Line], () => wasCovered = TransitionManager.OnTransition);
        Game.Click(SKIP);
        Assert.True(wasCovered);
        AssertTownIsBack(scene);
    }

    [Fact]
    public void Nobody_waits_for_an_independent_action_and_a_line_closes_by_itself_once_auto_is_on()
    {
        // The delay of 600 would hold up the line if the scene waited for this action. After 400
        // frames the line is still open, so a second Play is turned down with null.
        var scene = Play([Spawn, new TownCutsceneMoveAction { CharacterId = "ziriz", Delay = 600, Timing = ActionTiming.Independent }, Line]);
        Game.Frames(400);
        Assert.Null(Player.Play("tc_final01", isFirst: true, isLast: true, useSkipButton: true, useAutoPlayToggle: true));
        Game.Click("CutsceneCanvas/AutoPlayToggle");
        Assert.True(scene.IsTriggered && BasicStorage.IsOnCutsceneAutoPlay);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Notices_leave_and_give_the_story_button_back_also_when_they_are_skipped_in_flight(bool skips)
    {
        var line = Line;
        line.ShowQuestNotice = true;
        line.QuestId = ["q011001", "q011002", "q011003", "q011004", "q011005"];
        var menu = new MenuListener();
        GameSystem.RegisterModule(menu, groupId: null, ModulePriority.Default);
        var scene = Play([Spawn, line]);
        Game.Frames(200);
        Assert.True(RunningGame.Shows("QuestNotice"));
        Game.Click("CutsceneCanvas/Foreground");
        Assert.Equal(MenuType.StoryQuest, menu.Forced);
        if (skips) Game.Click(SKIP);
        AssertTownIsBack(scene);
        Assert.Null(SceneNodeEx.Find("UIRoot/CutsceneCanvas/QuestNotice"));
        Assert.Equal(MenuType.None, menu.Forced);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_stopped_scene_leaves_no_curtain_closed_and_no_prop_in_the_air(bool isDark)
    {
        var sofa = Town.FindObjectFromScene(TownViewType.Prop, "sofa_new")!;
        var rest = sofa.LocalPosition;
        var scene = Play([isDark ? new TownCutsceneTransitionAction { DarkDuration = 600 } : Hide("sofa_new")]);
        Game.Frames(40);
        new TownCutscene.StopCutsceneCall().Dispatch();
        AssertTownIsBack(scene);
        Assert.Equal(rest, sofa.LocalPosition);
        // Whether the stop came before or after the change was recorded, what is seen and what is
        // stored must agree.
        Assert.Equal(sofa.Node.ActiveSelf, !IsRecorded("sofa_new"));
    }

    [Fact]
    public void An_event_scene_has_no_buttons_and_brings_the_player_back_even_when_nobody_waits_for_it()
    {
        var caller = Chore.Execute(Player.PlayEventCutscene("tc_costumePreset_StartA", "Test"));
        Game.Frames(240);
        // Cancels only the caller; the scene itself goes on in the Showroom and must still bring
        // the player home.
        caller.Cancel();
        Assert.Equal("Showroom", Town.CurrentRegionId);
        Assert.False(RunningGame.Shows(SKIP) || RunningGame.Shows("CutsceneCanvas/AutoPlayToggle"));
        // Clicks again at each check, as the scene has no skip button and its lines wait for the
        // foreground.
        Game.Until(() =>
        {
            new TownCutscene.ForegroundClicked().Dispatch();
            return RunningGame.Shows("TownMenuCanvas/GameSetting");
        }, "getting the menu back");
        Assert.Equal("ZirizHouse", Town.CurrentRegionId);
        Assert.NotNull(People.FindCharacter("vudivu"));
    }

    sealed class MenuListener : Module
    {
        public MenuType Forced { get; private set; }

        [Handler]
        void Handler(TownMenu.SetVisibleCall call)
        {
            // Calls with another tag are passed over, so Forced holds the last status that a
            // speech action has asked for.
            if (call.Tag == typeof(TownCutsceneSpeechAction).FullName) Forced = call.ForcedVisibleStatus;
        }
    }
}
