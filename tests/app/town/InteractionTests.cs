/*
 * Checks when TownInteraction starts, refuses and stops the interactions of the townspeople. Play
 * builds a script in code and starts it under a type, while PlayRandom picks one for the key of a
 * prop; IsOnPlaying tells by type whether something runs. Several tests send messages straight to
 * the module with DispatchTo, which replays a course of events without the screens that would
 * cause it.
 */
using static Varnok.InteractionType;

namespace Tessaly.Tests;

public sealed class InteractionTests : RunningTown
{
    const string SOFA = "ZirizHouse|ZirizHouse|sofa_new";

    static TownInteraction Life => GameSystem.FindModule<TownInteraction>()!;

    static void Play(InteractionType type, params List<TownInteractionAction> actions)
    {
        var script = new TownInteractionData();
        actions.ForEach(script.AddAction);
        Life.Play(interactionId: "", type, script);
    }

    [Fact]
    public void Nothing_starts_by_itself_until_the_last_lock_is_gone()
    {
        Assert.True(Life.PlayRandom(SOFA));
        // A lock does more than prevent new starts: it ends the chat that is running and sends
        // everybody back to Idle.
        Life.LockAutoPlay(TownInteraction.AutoPlayLock.WorldMap);
        Assert.False(Life.IsOnPlaying(ActiveProp));
        Assert.All(People.GetCharacters(), somebody => Assert.Equal(Character.State.Idle, somebody.CurrentState));

        // The second lock is taken before the first is released, so there is no moment without
        // one. Then 40 x 60 frames, or 40 seconds, must pass without a chat.
        Life.LockAutoPlay(TownInteraction.AutoPlayLock.CharacterHidden);
        Life.UnlockAutoPlay(TownInteraction.AutoPlayLock.WorldMap);
        for (var second = 0; second < 40; second++)
        {
            Game.Frames(60);
            Assert.False(Life.IsOnPlaying(ActiveProp));
        }
        Life.UnlockAutoPlay(TownInteraction.AutoPlayLock.CharacterHidden);
        Game.Until(() => Life.IsOnPlaying(ActiveProp), "waiting for a chat");
    }

    [Fact]
    public void Somebody_who_is_busy_in_one_type_of_interaction_is_not_taken_for_another()
    {
        // Occupies all characters under Always, so that PlayRandom finds nobody free until that
        // type is stopped.
        Play(Always, [.. People.GetCharacters().Select(one => new TownInteractionAnimationAction { CharacterId = one.CharacterId })]);
        Assert.False(Life.PlayRandom(SOFA));
        Life.Stop(Always);
        Assert.True(Life.PlayRandom(SOFA));
    }

    [Fact]
    public void A_row_belongs_to_its_map_and_waits_for_its_quests()
    {
        const string LEAK = "ZirizHouse|ZirizHouse|leak_bucket_old";
        Assert.False(Life.PlayRandom(LEAK));
        StoryStorage.CurrentQuests.Add("q011006");
        Assert.True(Life.PlayRandom(LEAK));

        // Changing the map ends what played on the old one and leaves only the row of the new map
        // to be found.
        Town.LoadScene("ZirizHouse", "ZirizAttic");
        Assert.False(Life.IsOnPlaying(ActiveProp));
        Assert.Equal("suitcases_new", Assert.Single(Life.FindInteractionByType(ActiveProp)).PropName);
    }

    [Fact]
    public void A_script_that_cannot_be_read_is_told_once_and_never_played()
    {
        // The first answer is false, so || asks a second time, and the problem must still be
        // counted once.
        Assert.False(Life.IsPlayableFile(ActiveProp, "lost") || Life.IsPlayableFile(ActiveProp, "lost"));
        Assert.Equal(1, Game.Problems.Expect("lost.json is missing"));
        Game.Problems.Allow("lost");
    }

    [Fact]
    public void An_interaction_that_is_stopped_takes_its_bubble_along_and_gives_the_camera_back()
    {
        var speech = new TownInteractionSpeechAction { CharacterId = "ziriz", Content = "Hm?", Timing = TownInteractionAction.ActionTiming.Immediate };
        Play(Event, new TownInteractionCameraAction(), speech);
        Game.Frames(30);
        Assert.Equal((TownCameraController.State.Focus, true), (TownCameraController.GetCameraMode(), RunningGame.Shows("BubbleGroup/TownBubble")));
        Life.StopAll();
        Assert.Equal((TownCameraController.State.Idle, false), (TownCameraController.GetCameraMode(), RunningGame.Shows("BubbleGroup/TownBubble")));
    }

    [Theory]
    [InlineData(TownInteraction.LEVEL_CLEAR_HARD_INTERACTION, false, true)]
    [InlineData(TownInteraction.LEVEL_CLEAR_HARD_INTERACTION, true, false)]     // a scene has come in between
    [InlineData(TownInteraction.LEVEL_CLEAR_FAIL_INTERACTION, false, false)]    // the player has lives again
    public void The_word_about_the_last_stage_comes_once_or_not_at_all(string word, bool hasScene, bool isSaid)
    {
        TownInteraction.ReservedInteraction = word;
        if (hasScene)
        {
            new TownCutscene.CutsceneStarted().DispatchTo(Life);
            new TownCutscene.CutsceneEnded().DispatchTo(Life);
        }
        // The tuple calls IsGreeted twice, from left to right. The first call uses up the reserved
        // word, so the second must find nothing.
        Assert.Equal((isSaid, false), (IsGreeted(), IsGreeted()));

        bool IsGreeted()
        {
            new TownCameraController.OpenningCompleted().DispatchTo(Life);
            Game.Frames(2);
            var isGreeted = Life.IsOnPlaying(Event);
            // Without the stop, the second call would see the interaction of the first still
            // playing.
            Life.StopAll();
            return isGreeted;
        }
    }

    [Fact]
    public void A_partner_makes_room_for_somebody_who_is_sent_to_their_cell()
    {
        // Kept beforehand, as Ziriz has to leave this cell.
        var cell = Ziriz.CellPosition;
        Play(ActiveProp, new TownInteractionMoveAction { CharacterId = "vudivu", MoveTo = new(cell) });
        Game.Until(() => !Life.IsOnPlaying(ActiveProp) && !Ziriz.IsWalking, "walking");
        Assert.Equal(cell, People.FindCharacter("vudivu")!.CellPosition);
        Assert.NotEqual(cell, Ziriz.CellPosition);
    }

    [Fact]
    public void A_selection_that_ends_early_takes_no_lock()
    {
        Assert.True(Life.PlayRandom(SOFA));
        // Both messages come without a frame between them. A lock left over would stop the chat,
        // as in the test with the locks.
        new TownCanvasController.CharacterSelectionStarted { TargetCharacter = Ziriz }.DispatchTo(Life);
        new TownCanvasController.CharacterSelectionEnded().DispatchTo(Life);
        Game.Frames(60);
        Assert.True(Life.IsOnPlaying(ActiveProp));
    }

    [Fact]
    public void People_who_come_together_do_not_blink_together()
    {
        // Everybody is set up anew at the same moment, so equal animation times would make them
        // move in step.
        Town.ReapplyCurrentTownCharacter();
        People.SetCharactersState(Character.State.PlayCutscene);
        Assert.Distinct(People.GetCharacters().Select(somebody => somebody.GetRigCharacter().GetRigSkeleton().State.Current!.Time));
    }
}
