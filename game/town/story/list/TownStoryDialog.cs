/*
 * Fills in what StoryDialog leaves open for this list: where its nodes sit, what a row shows of
 * its quest, and how the progress is drawn and raised. ShowDialog is static and only passes a
 * request message to ShowAfter; the handler of that message calls OnShowCall on the instance.
 * Clicks arrive through path filters below FILTER and go on to inherited methods, apart from the
 * one for adverts.
 */
using System.Collections;

namespace Varnok;

/// <summary>The older and plainer to-do list, with an icon and a price for each quest. Nothing in the game registers it.</summary>
public class TownStoryDialog : StoryDialog<ListViewTownStoryComponent, ListViewTownStoryDescription>
{
    const string FILTER = "CustomDialogCanvas/TownStoryDialog/";
    const float CLIMB_DURATION = 1;

    [Template("Town/TownStoryDialog", CANVAS, "TownStoryDialog")] readonly RectTransform townStoryDialog = null!;

    public class DialogShowRequested : MessageBase;
    public class DialogClosed : MessageBase;

    protected override RectTransform Root => townStoryDialog;
    protected override ListViewTownStory List => Root.FindChildByName<ListViewTownStory>("StoryQuestList")!;
    protected override Transform CloseButton => Root.FindChildByPath("Frame/CloseStoryDialog")!;
    protected override Text EpisodeText => Root.FindChildByPath<Text>("EpisodeProgress/EpisodeText")!;
    protected override bool HasAd => adModule.IsAvailable(AdKind.TodoList);

    public static void ShowDialog(float delay) => ShowAfter(delay, new DialogShowRequested(), nameof(TownStoryDialog));

    public int GetProgressBarValue() => ProgressStatus;

    protected override ListViewTownStoryDescription Describe(QuestRow quest) =>
        new() { Icon = Resources.Load<Sprite>($"{StoryQuestDB.QUEST_ICON_FOLDER_PATH}/{quest.Icon}") };

    /// <summary>
    /// Turns 0 to 100 into the bar's 0 to 1, so 40 gives 0.4 with the normal texture. At 100 the
    /// full texture takes its place, so just one of them is active.
    /// </summary>
    protected override void ShowProgress(int percent)
    {
        var bar = Root.FindChildByName<ProgressBar>("Progressbar")!;
        bar.Value = percent / 100f;
        bar.Transform.SetChildActiveByName("TextureNormal", percent < 100);
        bar.Transform.SetChildActiveByName("TextureFull", percent >= 100);
        TextExForLocalize.SetFormatText(bar.Transform.FindChildByName<Text>("Text")!, "{0}%", percent);
    }

    protected override IEnumerator ClimbProgress(int target)
    {
        // Taken once, before the tween, since each step changes the progress and a start that
        // moved along would bend the climb. From 20 to 45, a rate of 0.5 gives 32.5, which
        // MathF.Round takes to the even 32.
        var from = ProgressStatus;
        return TweenAnimation.Over(CLIMB_DURATION, rate =>
        {
            // Starts the sound again only after it has run out, so that the steps don't pile it
            // up.
            if (!SoundModule.IsPlaying("QuestProgress")) SoundModule.PlaySound("QuestProgress");
            SetProgressStatus((int)MathF.Round(float.Lerp(from, target, rate)));
        });
    }

    protected override (RectTransform, float) AimArrowAt(ListViewTownStoryComponent item) => (item.RectTr, 0.7f);
    protected override void OnClosed() => new DialogClosed().Dispatch();

    [Handler] void Handler(DialogShowRequested call) => OnShowCall();
    [Handler(FILTER + "CloseStoryDialog")] void Handler_Close(InputAssistant.Clicked msg) => CloseByButton();
    [Handler(FILTER + "StartStoryQuest")] void Handler_Start(InputAssistant.Clicked msg) => StartQuest(msg.SceneNode);
    [Handler(FILTER + "GiftBox")] void Handler_GiftBox(InputAssistant.PointerDown msg) => ShowGift();

    [Handler(FILTER + "WatchButton")]
    void Handler_Watch(InputAssistant.Clicked msg)
    {
        if (IsInteractable() && HasAd) adModule.Show(AdKind.TodoList);
    }
}
