/*
 * Checks the speech bubbles of scenes: how long they stay, what closes them, and that they fit
 * their text, the window and the faces around. Say starts a line and hands back its chore, the
 * frames of Game let the bubble appear and settle, and ShownBubble and AreaOf then find and
 * measure it in screen pixels.
 */
using static Varnok.CharacterSpeech;

namespace Tessaly.Tests;

public sealed class SceneBubbleTests : RunningTown
{
    static Character Vudivu => People.FindCharacter("vudivu")!;

    /// <summary>
    /// Time grows in steps of 0.4 seconds, not with each letter: the 21st letter adds as much as
    /// the ten from 21 to 31.
    /// </summary>
    [Theory]
    [InlineData(20, 2.25f)]
    [InlineData(21, 2.65f)]
    [InlineData(31, 3.05f)]
    public void Longer_lines_get_more_time_to_be_read(int letters, float seconds) =>
        Assert.Equal(seconds, CharacterCutsceneSpeech.CalcBubbleAliveDuration(new string('a', letters)), 0.001f);

    [Fact]
    public void A_bubble_waits_for_a_click_and_its_reading_time_does_not_close_the_next_speakers()
    {
        var first = Say(Ziriz, BubbleType.Talk, "Hello.");
        // Without auto play time must not end the bubble, so this wait is more than three times
        // the 180 frames in which the second one goes by itself.
        Game.Frames(600);
        Assert.True(first.IsExecuting);
        new TownCutscene.ForegroundClicked().Dispatch();
        Game.Until(() => first.IsDone, "closing the bubble");

        BasicStorage.IsOnCutsceneAutoPlay = true;
        var second = Say(Vudivu, BubbleType.Think, "Two out of ten.");
        Game.Frames(120);
        Assert.True(second.IsExecuting);
        Game.Frames(60);
        Assert.True(second.IsDone);
    }

    [Theory]
    [InlineData(BubbleType.Talk, -1, 0)]
    [InlineData(BubbleType.Think, 1, 0)]
    [InlineData(BubbleType.Shout, 0, 1)]
    [InlineData(BubbleType.Whisper, 0, -1)]
    public void A_long_line_fits_its_bubble_and_the_bubble_the_window_wherever_the_speaker_stands(BubbleType kind, int edgeX, int edgeY)
    {
        // Half the view in world units, so an edge of -1 or 1 puts the speaker exactly on the
        // border and 0 in the middle.
        var half = new Vector2(Camera.Aspect, 1) * Camera.OrthographicSize;
        Ziriz.GetSceneNode().Transform.Position = new(Camera.Transform.Position.AsVector2() + half * new Vector2(edgeX, edgeY), 0);
        Say(Ziriz, kind, string.Concat(Enumerable.Repeat("Ein sehr langer Satz. ", 8)));
        Game.Frames(60);

        var bubble = ShownBubble();
        Assert.Equal($"bubble_{kind}", bubble.GetComponent<Image>()!.Sprite!.Name, ignoreCase: true);
        var text = bubble.FindChildByExactPath<Text>("Text")!;
        // At least 1 rules out an empty text, and the upper limit a text that runs out of the
        // bubble.
        Assert.InRange(text.PreferredHeight, 1, text.RectTr.Rect.height);
        var area = AreaOf(bubble);
        var window = new Rect(-1, -1, Screen.Width + 2, Screen.Height + 2);
        Assert.True(window.Contains(area.Min) && window.Contains(area.Max));
    }

    [Theory]
    [InlineData(0.8f)]
    [InlineData(1.2f)]
    [InlineData(1.8f)]
    public void A_bubble_that_waits_moves_off_a_face_when_the_window_becomes_narrower(float distance)
    {
        Ziriz.GetSceneNode().Transform.Position = Vudivu.GetSceneNode().Transform.Position - new Vector3(distance, 0.2f, 0);
        Say(Vudivu, BubbleType.Talk, "Solid. Only the fourth step squeaks. That squeak is load-bearing. And so am I.");
        Game.Frames(60);
        Game.Resize(960, 720);
        Game.Frames(2);
        var mouth = Ziriz.CalcScreenPoint("mouth");
        // Mirrors the neck at the mouth to estimate where the eyes are: a neck at height 300 and a
        // mouth at 320 give 340.
        var eyes = mouth + (mouth - Ziriz.CalcScreenPoint("neck"));
        Assert.False(AreaOf(ShownBubble()).Contains(eyes));
    }

    static RectTransform ShownBubble()
    {
        var group = SceneNode.Find("BubbleGroup")!.Transform;
        // Single also fails when an old bubble is still active beside the new one.
        return (RectTransform)Enumerable.Range(0, group.ChildCount).Select(group.GetChild).Single(child => child.Node.ActiveSelf);
    }

    /// <summary>The part of the screen that something of the interface covers.</summary>
    static Rect AreaOf(RectTransform something)
    {
        var corners = new Vector3[4];
        something.GetWorldCorners(corners);
        var camera = SceneNodeEx.Find<Camera>("UIRoot/Camera")!;
        var (low, high) = (camera.WorldToScreen(corners[0]), camera.WorldToScreen(corners[2]));
        return Rect.FromMinMax(low.X, low.Y, high.X, high.Y);
    }

    static Chore Say(Character speaker, BubbleType kind, string line) => Chore.Execute(speaker.PlaySpeech(SpeechType.Cutscene, kind, line));
}
