namespace Varnok;

/// <summary>Tells a count and the time to the next one; offers a refill when none is left, and one more for an advert.</summary>
/// <param name="adLessonId">Until the advert has been tried once, an arrow points at its button.</param>
public abstract class BuyRefillDialog(AdKind adKind, string adLessonId) : RefillDialog
{
    const string REMAIN_TIME_TEXT = "<color=#972CD4FF><size=28><b>{0}</b></size></color>";

    [Injection] readonly AdModule adModule = null!;

    [Managed] SceneNode? tutorialArrow;

    /// <summary>There is room for one more.</summary>
    protected abstract bool CanTakeMore { get; }

    protected static string Highlight(string time) => string.Format(REMAIN_TIME_TEXT, time);

    protected void SetupButtons(bool isEmpty)
    {
        Tr.SetChildActiveByName("OkButton", isEmpty);
        var hasAd = adModule.IsActive(adKind) && adModule.IsAvailable(adKind);
        Tr.SetChildActiveByName("AdWatchButton", hasAd);
        if (hasAd && !Tutorial.IsCleared(adLessonId))
            tutorialArrow ??= HintArrow.Point(Tr.FindChildByName("ArrowAnchor")!, HintArrow.LEFT);
    }

    protected void SetTexts([Names(NameKind.Text)] string titleId, string description)
    {
        SetText("TitleFrame/TitleText", I18N.GetText(titleId));
        SetText("Content/Description", description);
    }

    [Handler("./AdWatchButton")]
    void Handler_AdWatchButton(InputAssistant.Clicked msg)
    {
        if (tutorialArrow) Tutorial.AddCleared(adLessonId);
        Smart.Cleanup(ref tutorialArrow);
        if (CanTakeMore) adModule.Show(adKind);
        Cancel(DialogCancelType.Cancel);
    }
}
