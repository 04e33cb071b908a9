using System.Collections;

namespace Workbench;

/// <summary>The steps for scenes and interactions in the town.</summary>
static class SceneSteps
{
    /// <summary>The seconds until a speech bubble has its full size, and until a notice beside it has come in.</summary>
    const float SECONDS_FOR_A_LINE = 0.55f, SECONDS_FOR_A_PICTURE = 1.2f;

    static TownCutscene? Player => GameSystem.FindModule<TownCutscene>();

    /// <summary>"cutscene tc_final02": begins that scene outside of the story, while the play goes on.</summary>
    [PlayStep("cutscene")]
    static PlayAction Cutscene(PlayLine line)
    {
        var id = line.Text("the id of a scene");
        return _ => PlayRoutine.Once(() => Chore.Execute(Player!.PlayTownCutscene_Dev(id)));
    }

    /// <summary>"watch [PREFIX]": clicks through the running scene, with pictures. A covered face or a head above the window makes the play fail.</summary>
    [PlayStep("watch")]
    static PlayAction Watch(PlayLine line) => play => Watch(play, line.Rest);

    /// <summary>"tap sofa_new" or "tap ziriz": clicks a prop or a character at a spot that nothing covers.</summary>
    [PlayStep("tap")]
    static PlayAction Tap(PlayLine line)
    {
        var name = line.Text("the name of a prop or a character");
        return play => Tap(play, name);
    }

    /// <summary>"losses Main_012 5": the player has lost that stage so many times in a row.</summary>
    [PlayHeadLine("losses")]
    static void Losses(PlayLine line, PlayHead head)
    {
        if (line.Words is not [var stageId, var number] || !int.TryParse(number, out var count)) throw line.Wants("the id of a stage, and a count");
        head.Prepare(() =>
        {
            StagePlayStateModule.LastPlayedStageId = stageId;
            StagePlayStateModule.ContinuousStageFailCount = count;
        });
    }

    internal static IEnumerator Watch(PlayRunner play, string prefix)
    {
        var isDrawn = prefix.Length > 0 && !Application.CommandLine.Contains("--headless");
        yield return play.Until(() => Player is { IsOnPlaying: true }, "no scene plays");
        for (var number = 1; Player is { IsOnPlaying: true }; number++)
        {
            yield return play.Until(() => Player is not { IsOnPlaying: true } || FindBubble() != null, "the scene does not go on");
            if (FindBubble() is not { } bubble) break;
            yield return PlayClock.Wait(isDrawn ? SECONDS_FOR_A_PICTURE : SECONDS_FOR_A_LINE);
            if (isDrawn) ScreenCapture.Save($"{prefix}-{number:00}.png");
            yield return null;
            if (FindCoveredFace(bubble) is { } who) EngineConsole.Warning($"The bubble \"{PlayTarget.TextOf(bubble.Node)!.Value}\" covers the face of {who}");
            if (FindHeadAboveWindow() is { } tall) EngineConsole.Warning($"The head of {tall} is above the window at \"{PlayTarget.TextOf(bubble.Node)!.Value}\"");
            yield return Hand.Click(PlayTarget.FromPicture(640, 600));
            yield return play.Until(() => FindBubble() != bubble, "the bubble stays");
            play.BePatient();
        }
    }

    /// <summary>The speech bubble that waits for a click; null when there is none.</summary>
    static RectTransform? FindBubble()
    {
        if (SceneNode.Find("BubbleGroup").OrNull()?.Transform is not { } group) return null;
        return Enumerable.Range(0, group.ChildCount).Select(group.GetChild).OfType<RectTransform>()
            .FirstOrDefault(bubble => bubble.FindBelow("CursorImage") is { Node.ActiveInHierarchy: true });
    }

    static string? FindCoveredFace(RectTransform bubble)
    {
        var camera = SceneNodeEx.Find<Camera>("UIRoot/Camera")!;
        return GameSystem.FindModule<CharacterViewModule>()!.GetCharacters()
            .Find(one => one.IsHumanType() && Array.Exists(["mouth", "hairbang-front"], part => RectUtility.Contains(bubble, one.CalcScreenPoint(part), camera)))
            ?.CharacterId;
    }

    /// <summary>Finds somebody whose feet are in the window, but not the face.</summary>
    static string? FindHeadAboveWindow()
    {
        var window = new Rect(0, 0, Screen.Width, Screen.Height);
        return GameSystem.FindModule<CharacterViewModule>()!.GetCharacters()
            .Find(one => one.IsHumanType() && one.CalcScreenPoint("hairbang-front").Y > window.yMax && window.Contains(one.CalcScreenPoint("root")))
            ?.CharacterId;
    }

    static IEnumerator Tap(PlayRunner play, string name)
    {
        yield return play.Until(() => GameSystem.FindModule<TownCanvasController>()?.IsControlBlocked() == false, "the town does not answer");
        yield return play.Until(() => FindFreeSpot(name) != null, $"no part of {name} can be clicked");
        yield return Hand.Click(FindFreeSpot(name)!.Value);
    }

    static Vector2? FindFreeSpot(string name)
    {
        var people = GameSystem.FindModule<CharacterViewModule>()!;
        var character = people.FindCharacter(name);
        var prop = SceneNodeEx.Find<GridMap>("2DRoot/GridMap")!.FindSpriteGridInfo(name)?.SceneNode;
        if ((character?.GetBounds() ?? prop?.GetComponent<SpriteRenderer>()!.Bounds) is not { } bounds) return null;
        var props = new List<SpriteHitArea>();
        foreach (var shift in (Vector3[])[Vector3.Zero, new(0.2f, 0, 0), new(-0.2f, 0, 0), new(0, 0.2f, 0), new(0, -0.2f, 0)])
        {
            var point = bounds.Center + shift * (bounds.Max - bounds.Min);
            var spot = SceneNodeEx.Find<Camera>("2DRoot/Camera")!.WorldToScreen(point).AsVector2();
            SpriteHitArea.At(point.AsVector2(), props);
            var isInFront = people.FindCharacterByContainedPoint(point.AsVector2()) == character && (character != null || props.FirstOrDefault()?.Node == prop);
            if (isInFront && PlayTarget.Cover(SceneNode.Find("TownPanel")!, spot) == null) return spot;
        }
        return null;
    }
}
