namespace Varnok;

/// <summary>The town's button for the to-do list. It shows the progress of the episode, and a mark when there are new quests.</summary>
public class StoryQuestMenu : BottomMenuEntity
{
    const string PATH = "UIRoot/TownMenuCanvas/StoryQuest";

    [SceneObject(PATH + "/NewMark")] readonly SceneNode newMark = null!;
    [SceneObject(PATH + "/EpisodeText")] readonly Text episodeText = null!;
    [SceneObject(PATH + "/ProgressBar/Gauge_0")] readonly Image progressGaugeNormal = null!;
    [SceneObject(PATH + "/ProgressBar/Gauge_1")] readonly Image progressGaugeFull = null!;
    [SceneObject(PATH + "/ProgressBar/Text")] readonly Text progressText = null!;

    /// <summary>Updates the button, because the progress has changed.</summary>
    public class UpdateCall : MessageBase;

    /// <summary>Shows or hides the mark for new quests. While an episode waits to begin, it stays in any case.</summary>
    public class SetNewMarkStatusCall : MessageBase
    {
        public bool IsActive;
    }

    [SceneObject(PATH)] public override RectTransform RectTr { get; set; } = null!;
    [SceneObject(PATH)] public override Button Button { get; set; } = null!;
    public override MenuType MenuType => MenuType.StoryQuest;

    /// <summary>Shows the same progress as the list, where it only rises while the player watches.</summary>
    public void UpdateVisual()
    {
        var percent = GameSystem.FindModule<TownStoryDialogV2>()?.ProgressStatus ?? StoryQuest.GetEpisodeProgress(zeroToMax: true);
        TextExForLocalize.SetText(episodeText, StoryQuest.GetEpisodeText(I18N.GetText("dialog_day")));
        TextExForLocalize.SetFormatText(progressText, "{0}%", percent);
        progressGaugeNormal.SetActive(percent < 100);
        progressGaugeFull.SetActive(percent >= 100);
        progressGaugeNormal.FillAmount = percent / 100f;
    }

    protected override bool OnSetup()
    {
        newMark.SetActive(StoryQuest.HasEpisodeFirstQuest());
        UpdateVisual();
        return base.OnSetup();
    }

    [Handler] void Handler(UpdateCall call) => UpdateVisual();
    [Handler] void Handler(I18N.LanguageChanged msg) => UpdateVisual();
    [Handler] void Handler(SetNewMarkStatusCall call) => newMark.SetActive(call.IsActive || StoryQuest.HasEpisodeFirstQuest());

    [Handler("TownMenuCanvas/StoryQuest")]
    void Handler(InputAssistant.Clicked msg)
    {
        if (!AcceptClick()) return;
        if (TownTutorial.GetCurrentKind() is var kind and (TownTutorial.Kind.QuestMenuFocusStartForced or TownTutorial.Kind.QuestMenuFocusStart))
            new TownTutorial.FinishCall { Kind = kind }.Dispatch();
        TownStoryDialogV2.ShowDialog(delay: 0);
    }
}
