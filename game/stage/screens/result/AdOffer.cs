using System.Collections;

namespace Varnok;

/// <summary>A button that plays an advert. An arrow points at the button until the player has used it once.</summary>
public class AdOffer : ResettableEntity
{
    [Injection] readonly AdModule adModule = null!;
    [Managed] AdInfoUpdater? adInfoUpdater;
    SceneNode? tutorialArrow;

    public required AdKind Kind { get; init; }

    /// <summary>The button, which must have a <see cref="UIEffect"/> and a child named "AdInfoBubble".</summary>
    public required Transform Button { get; init; }

    /// <summary>The id under which the game saves that the player has used the button.</summary>
    public required string TutorialId { get; init; }

    public bool IsRunning { get; private set; }

    /// <summary>Whether the last advert was watched to its end; null when it didn't start.</summary>
    public bool? Result { get; private set; }

    /// <summary>Creates the offer; null when there are no adverts of this kind.</summary>
    public static AdOffer? Create(AdKind kind, Transform button, string tutorialId)
    {
        if (GameSystem.FindModule<AdModule>()?.IsActive(kind) != true) return null;
        var offer = new AdOffer { Kind = kind, Button = button, TutorialId = tutorialId };
        offer.Setup();
        return offer;
    }

    /// <param name="anchor">The position of the arrow, which points to the left.</param>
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

    /// <summary>Handles a click on the button. Returns false, after telling the player, when no advert is ready.</summary>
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

    /// <summary>Plays the advert and waits for its end; see <see cref="Result"/>.</summary>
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
