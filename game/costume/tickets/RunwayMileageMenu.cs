/*
 * Drives the town button through one flag, ExistReward: a waiting reward turns on the animation,
 * label and mark, otherwise the progress bar shows. UpdateView runs when the visibility condition
 * passes and on each StateChanged message. A click covers the screen before it opens
 * RunwayMileageDialog, which uncovers it once its strip is in place.
 */
using System.Collections;

namespace Varnok;

/// <summary>The town's button for the runway mileage. It shows the progress to the next tier, or glows while a reward is waiting.</summary>
public class RunwayMileageMenu : LeftMenuEntity
{
    const string BUTTON = "UIRoot/TownMenuCanvas/RunwayMileage";

    [SceneObject(BUTTON + "/RunwayMileage_Nomal")] readonly Animator animator = null!;
    [SceneObject(BUTTON + "/ProgressBar")] readonly ProgressBar progressBar = null!;
    [SceneObject(BUTTON + "/ProgressBar/Text")] readonly Text progressText = null!;
    [SceneObject(BUTTON + "/Text")] readonly RectTransform labelTr = null!;
    [SceneObject(BUTTON + "/NewMark")] readonly RectTransform newMarkTr = null!;

    [Injection] readonly RunwayMileage runwayMileage = null!;

    [SceneObject(BUTTON)] public override RectTransform RectTr { get; set; } = null!;
    [SceneObject(BUTTON)] public override Button Button { get; set; } = null!;
    public override MenuType MenuType => MenuType.RunwayMileage;

    protected override bool OnSetup()
    {
        // The condition also refreshes the view, so a button that appears is up to date.
        CheckVisibleCondition = isWanted =>
        {
            if (!isWanted || !runwayMileage.IsUnlocked) return false;
            UpdateView();
            return true;
        };
        return base.OnSetup();
    }

    void UpdateView()
    {
        var isWaiting = runwayMileage.ExistReward;
        animator.Enabled = isWaiting;
        labelTr.SetActive(isWaiting);
        newMarkTr.SetActive(isWaiting);
        progressBar.Node.SetActive(!isWaiting);
        if (isWaiting) return;
        animator.Reset();
        // With a negative index there is no tier to ask for its progress, and the bar is empty.
        progressBar.Value = runwayMileage.GetCurrentInProgress() is >= 0 and var tier ? runwayMileage.GetProgress(tier) : 0;
        // The cast cuts the fraction off: 0.999 shows 99%, so 100% is not shown early.
        TextExForLocalize.SetText(progressText, $"{(int)(progressBar.Value * 100)}%");
    }

    [Handler] void Handler(RunwayMileage.StateChanged msg) => UpdateView();

    [Handler("TownMenuCanvas/RunwayMileage", ChoreScheme.SingleManaged)]
    IEnumerator Handler(InputAssistant.Clicked msg)
    {
        if (!AcceptClick()) yield break;
        new TownTutorial.FinishCall { Kind = TownTutorial.Kind.RunwayMileageFocusStartForced }.Dispatch();
        yield return TransitionManager.TransitionOn(TransitionType.Focus, fadeBGM: false);
        RunwayMileageDialog.Show(DialogOptions.AutoCloseChildDialog | DialogOptions.NoBackground);
    }
}
