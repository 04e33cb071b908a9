using System.Collections;

namespace Varnok;

/// <summary>An advert behind a button of a stage's screen: keeps its bubble current, points at it until it was tried once, and plays it.</summary>
public class AdOffer : ResettableEntity
{
    [Injection] readonly AdModule adModule = null!;
    [Managed] AdInfoUpdater? adInfoUpdater;
    SceneNode? tutorialArrow;

    public required AdKind Kind { get; init; }

    /// <summary>It carries a <see cref="UIEffect"/>, and has an "AdInfoBubble" below it.</summary>
    public required Transform Button { get; init; }

    /// <summary>Cleared when the arrow has done its work.</summary>
    public required string TutorialId { get; init; }

    public bool IsRunning { get; private set; }

    /// <summary>Whether the last advert was watched to its end; none when it did not begin.</summary>
    public bool? Result { get; private set; }

    /// <summary>None while there are no adverts of that kind.</summary>
    public static AdOffer? Create(AdKind kind, Transform button, string tutorialId)
    {
        if (GameSystem.FindModule<AdModule>()?.IsActive(kind) != true) return null;
        var offer = new AdOffer { Kind = kind, Button = button, TutorialId = tutorialId };
        offer.Setup();
        return offer;
    }

    /// <param name="anchor">Where the arrow lies; it points to the anchor's left.</param>
    public void ShowArrow(Transform anchor)
    {
        if (tutorialArrow || !adModule.IsAvailable(Kind) || Tutorial.IsCleared(TutorialId)) return;
        tutorialArrow = HintArrow.Point(anchor, HintArrow.LEFT);
    }

    public void HideArrow()
    {
        if (tutorialArrow) TemplatePool.Despawn(tutorialArrow);
        tutorialArrow = null;
    }

    /// <summary>For a click on the button. False, with a word to the player, when no advert is ready.</summary>
    public bool Accept()
    {
        if (!adModule.IsAvailable(Kind))
        {
            BasicDialog.Show(I18N.GetText("desc_waitForAd"), I18N.GetText("btn_ok"), DialogOptions.AutoCloseChildDialog);
            return false;
        }
        if (tutorialArrow) Tutorial.AddCleared(TutorialId);
        HideArrow();
        return true;
    }

    /// <summary>Plays the advert; <see cref="Result"/> tells how that ended.</summary>
    public IEnumerator Watch()
    {
        Result = null;
        IsRunning = true;
        if (!adModule.Show(Kind)) IsRunning = false;
        while (IsRunning) yield return WaitFor.Update();
    }

    protected override bool OnSetup()
    {
        adInfoUpdater = AdInfoUpdater.Create(Kind, (RectTransform)Button.FindChildByName("AdInfoBubble")!, Button.GetComponent<UIEffect>()!);
        return true;
    }

    protected override void OnCleanup() => HideArrow();

    [Handler]
    void Handler(AdModule.WatchFinished msg)
    {
        if (!IsRunning || msg.AdKind != Kind) return;
        IsRunning = false;
        Result = msg.Success;
    }
}
