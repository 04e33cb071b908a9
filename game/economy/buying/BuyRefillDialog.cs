namespace Varnok;

/// <summary>Shows a count and the time until the next one. Offers a refill when none is left, and one more for an advert.</summary>
/// <param name="adLessonId">The lesson about the advert: an arrow points at its button until the player has tried it once.</param>
public abstract class BuyRefillDialog(AdKind adKind, string adLessonId) : RefillDialog
{
    const string REMAIN_TIME_TEXT = "<color=#972CD4FF><size=28><b>{0}</b></size></color>";

    [Injection] readonly AdModule adModule = null!;

    [Managed] SceneNode? tutorialArrow;

    /// <summary>Whether the player has less than the full number.</summary>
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
