using System.Collections;

namespace Workbench;

/// <summary>Steps through the announcements of events, and short cuts to their rewards.</summary>
static class EventSteps
{
    static readonly List<string> notices = [];

    static readonly Dictionary<string, Action<int>> counters = new()
    {
        ["design-pieces"] = count => GameSystem.FindModule<CostumeDesignEventModule>()!.SetRemainUsedBombCount(count),
        ["season-costumes"] = count => GameSystem.FindModule<WardrobeModule>()!
            .Collect([.. SeasonCatalogue.EVENT_ITEMS.Values.TakeLast(count).SelectMany(bundle => bundle.Items)], checkSeen: true),
        ["special-wins"] = count => GameSystem.FindModule<SpecialCostumeEventModule>()!.StageClearCount = count,
        ["tailor-wins"] = count => GameSystem.FindModule<TailorClassEventModule>()!.TailorClassWinCount = count,
    };

    /// <summary>"arrive [PATH]": clicks through the hosts' scenes and escapes from every dialog until the town is free, or that node shows.</summary>
    [PlayStep("arrive")]
    static PlayAction Arrive(PlayLine line) => play => Arrive(play, line.Rest);

    /// <summary>"event tailor-wins 5" sets a counter of a running event; "season-costumes" gives the last ones of the shop.</summary>
    [PlayStep("event")]
    static PlayAction Event(PlayLine line) =>
        line.Words is [var name, var number] && counters.TryGetValue(name, out var set) && int.TryParse(number, out var count)
            ? _ => PlayRoutine.Once(() =>
            {
                set(count);
                StorageModule.SaveNow<StashStorage>();
            })
            : throw line.Wants($"one of {string.Join(", ", counters.Keys)}, and a number");

    /// <summary>Opens one of the sales of three bundles, to which the game has no way.</summary>
    [PlayStep("sale")]
    static PlayAction Sale(PlayLine line) => line.Rest switch
    {
        "masks" => _ => PlayRoutine.Once(() => HalloweenEventDialog.Show(EventNotices.INFO_OPTIONS)),
        "clover" => _ => PlayRoutine.Once(() => SaintPatrickEventDialog.Show(EventNotices.INFO_OPTIONS)),
        _ => throw line.Wants("masks or clover"),
    };

    /// <summary>The hosts' scenes of the last "arrive", without their "tc_"; "studio" stands for the studio's notice, which has none.</summary>
    [PlayValue("notices")]
    static string Notices() => string.Join(' ', notices.DefaultIfEmpty("none"));

    static IEnumerator Arrive(PlayRunner play, string goal)
    {
        notices.Clear();
        yield return play.Until(() => GameSystem.FindModule<TownCutscene>() != null, "the town does not come");
        for (Dialog? answered = null; goal.Length > 0 ? !PlayTarget.Shows(goal) : !IsTownFree();)
        {
            play.Obstacle = $"the arrival does not go on; the dialog is {DialogModule.FocusedDialog?.TemplateName ?? "none"}";
            if (GameSystem.FindModule<TownCutscene>() is { IsOnPlaying: true } scenes)
            {
                notices.Add(scenes.LastEventCutscene.Replace("tc_", ""));
                yield return SceneSteps.Watch(play, prefix: "");
            }
            else if (DialogModule.FocusedDialog is { IsOpened: true } dialog)
            {
                if (dialog != answered && dialog.TemplateName == "UI/PhotoStudioInfoDialog") notices.Add("studio");
                if (dialog != answered) play.BePatient();
                answered = dialog;
                yield return Hand.Press(KeyCode.Escape);
            }
            yield return null;
        }
    }

    static bool IsTownFree() => TownPopupSequenceModule.IsSequenceEnd() && !GameSystem.FindModule<DialogModule>()!.AnyVisible()
        && !GameSystem.FindModule<TownCanvasController>()!.IsControlBlocked()
        && PlayTarget.Find("TownMenuCanvas/PlayStage") is { } button && PlayTarget.Cover(button, PlayTarget.Centre(button)) == null;
}
