using System.Collections;

namespace Varnok;

/// <summary>The loading screen, with a bar that fills once for each phase of <see cref="LoadingController"/>.</summary>
public class LoadingCanvasController : Module
{
    /// <summary>The lowest speed at which the bar fills during downloads, in percent per second.</summary>
    const float LEAST_DOWNLOAD_SPEED = 400;

    /// <summary>The number of texts to show while loading: "label_loading_1" to "label_loading_5".</summary>
    const int LINE_COUNT = 5;
    const float FADE_OUT = 0.25f;

    readonly ProgressCompleted progressCompletedMsg = new();

    [SceneObject("UIRoot/LoadingCanvas")] readonly CanvasGroup canvas = null!;
    [SceneObject("UIRoot/LoadingCanvas/TitlePicture")] readonly RectTransform pictureTr = null!;
    [SceneObject("UIRoot/LoadingCanvas/LoadingBar")] readonly LoadingBar progressBar = null!;
    [SceneObject("UIRoot/LoadingCanvas/ErrorPanel")] readonly RectTransform errorMessageRootTr = null!;
    [SceneObject("UIRoot/LoadingCanvas/ErrorPanel/Text")] readonly Text errorMessageText = null!;

    [Managed] Chore? phasesChore;

    // The result of each phase; null until its message has come. Several messages may come in one frame, so the routine checks these
    // instead of waiting.
    bool? dlcReady, bundleReady, completed;

    bool isDownloaded, isAllLoaded;
    float curPercent, targetPercent;

    /// <summary>Sent in every frame once the bar is full.</summary>
    public class ProgressCompleted : MessageBase;

    public bool IsProgressCompleted { get; set; }

    static bool IsForPlayers => GameSystem.IsConfigCase("Variant", "Live");

    /// <summary>Shows developers what is being loaded; players keep their friendlier text.</summary>
    /// <param name="textIdForPlayers">The id of a text that players should see, too; null for none.</param>
    public static void Show(string text, string? textIdForPlayers = null)
    {
        if (GameSystem.FindModule<LoadingCanvasController>() is not { } screen) return;
        if (!IsForPlayers) screen.progressBar.Message = text;
        else if (textIdForPlayers != null) screen.progressBar.Message = I18N.GetText(textIdForPlayers);
    }

    public override void OnRegistered()
    {
        canvas.Node.SetActive(true);
        pictureTr.SetActive(true);
        errorMessageRootTr.SetActive(false);
        progressBar.Node.SetActive(true);
        phasesChore = Chore.Execute(FollowPhases);
    }

    public override void OnUnregistering() => Chore.Execute(FadeOut, canvas, pictureTr);

    public override void Update()
    {
        if (curPercent < targetPercent)
        {
            curPercent = MathF.Min(curPercent + StepOfThisFrame(), targetPercent);
            SetProgress(curPercent);
        }
        if (isAllLoaded)
        {
            SetProgress(100);
            IsProgressCompleted = true;
            progressCompletedMsg.Dispatch();
        }
    }

    public void SetProgress(float percent) => progressBar.Percent = percent;

    public void DisplayErrorMessage(string text)
    {
        TextExForLocalize.SetText(errorMessageText, text);
        errorMessageRootTr.SetActive(true);
        LogSystem.Error(text);
    }

    /// <summary>Returns by how much the bar fills in this frame. After the downloads, it takes as long as the last start.</summary>
    float StepOfThisFrame()
    {
        if (!isDownloaded) return MathF.Max(targetPercent - curPercent, LEAST_DOWNLOAD_SPEED) * Time.Delta;
        return BasicStorage.LastSoundLoadTime > 0 ? targetPercent * Time.Delta / BasicStorage.LastSoundLoadTime : targetPercent;
    }

    /// <summary>Fades only the bar, not the picture. The title shows the same one, and its logo would be veiled meanwhile.</summary>
    static IEnumerator FadeOut(CanvasGroup canvas, RectTransform pictureTr)
    {
        pictureTr.SetActive(false);
        canvas.BlocksRaycasts = false;
        yield return TweenAnimation.Play(new TweenAnimation.Data
        {
            AnimType = TweenAnimation.AnimationType.Alpha, CanvasGroup = canvas, AlphaFrom = 1, AlphaTo = 0, Duration = FADE_OUT
        });
        canvas.Node.SetActive(false);
        (canvas.Alpha, canvas.BlocksRaycasts) = (1, true);
    }

    IEnumerator FollowPhases()
    {
        SetProgress(0);
        progressBar.Message = IsForPlayers ? I18N.GetText("label_loading_" + EngineRandom.ForLooks.Range(1, LINE_COUNT + 1)) : "";
        yield return WaitFor.Condition(() => dlcReady.HasValue);
        if (dlcReady == false)
        {
            DisplayErrorMessage(I18N.GetText("desc_resourceDownloadFail"));
            yield break;
        }
        BeginPhase();
        isDownloaded = true;

        yield return WaitFor.Condition(() => bundleReady.HasValue);
        if (bundleReady == false)
        {
            DisplayErrorMessage(I18N.GetText("desc_bundleLoadFail"));
            yield break;
        }
        BeginPhase();
        var began = Time.FixedNow;

        yield return WaitFor.Condition(() => completed.HasValue);
        if (completed == false)
        {
            DisplayErrorMessage(I18N.GetText("desc_soundLoadFail"));
            yield break;
        }
        BasicStorage.LastSoundLoadTime = Time.FixedNow - began;
        LogSystem.Info("LastSoundLoadTime = {0}", BasicStorage.LastSoundLoadTime);
        StorageModule.SaveNow<BasicStorage>();
        isAllLoaded = true;
    }

    void BeginPhase() => (curPercent, targetPercent) = (0, 100);

    [Handler] void Handler(LoadingController.DLCReady msg) => dlcReady = msg.Success;
    [Handler] void Handler(LoadingController.BundleReady msg) => bundleReady = msg.Success;
    [Handler] void Handler(LoadingController.Completed msg) => completed = msg.Success;

    [Handler]
    void Handler(DLCModule.DownloadProgress msg)
    {
        if (IsForPlayers)
            progressBar.Message = $"{I18N.GetText("desc_downloadingDLC")} {msg.CurrentFileSequence}/{msg.TotalFileCount}";
        else
        {
            var file = msg.DLC?.Meta.Files.ElementAtOrDefault(msg.CurrentFileSequence - 1);
            progressBar.Message = string.Format("DLC: {0}/{1} Count: {2}/{3} Size: {4:##,###}/{5:##,###}",
                msg.DLC?.Def.Name, file?.Path, msg.CurrentFileSequence, msg.TotalFileCount, msg.DownloadedSize, msg.TotalSize);
        }
        if (msg.TotalSize > 0) targetPercent = msg.DownloadedSize * 100f / msg.TotalSize;
    }
}
