/*
 * Turns messages from the play into banners with a voice, and covers the board once it is lost.
 * The banner handlers share bannerChore: while it runs, further banner messages are dropped, not
 * queued. A handler first picks the child to show, then calls Draw, which plays the voice and
 * starts Animate. The cover has its own chore, so it can fade in while a banner is still showing.
 */
using System.Collections;

namespace Varnok;

// The part with the banners that encourage the player, one at a time, and with the cover for a lost board.
public partial class StageCanvasController
{
    const string NOTICE = "UIRoot/StageCanvas/PlayableAreaBox/NoticeLeft/";
    const float BANNER_SECONDS = 2, BANNER_IN = 0.35f, BANNER_OUT = 0.25f, COVER_IN = 0.3f;

    /// <summary>The praise for a move that has destroyed more pieces than the given number, highest first.</summary>
    static readonly (int Above, string Word, string Voice)[] compliments =
        [(60, "Fantastic", "Fantastic"), (45, "Awesome", "Awesome"), (30, "Great", "Great"), (7, "Good", "Nice")];

    [SceneObject(NOTICE + "LastOne")] readonly RectTransform lastOne = null!;
    [SceneObject(NOTICE + "FewLeft")] readonly RectTransform fewLeft = null!;
    [SceneObject(NOTICE + "FewLeft/Text")] readonly RectTransform fewLeftCounts = null!;
    [SceneObject(NOTICE + "StabilizedBoard")] readonly RectTransform stabilizedBoard = null!;
    [SceneObject(NOTICE + "StabilizedBoard/Text")] readonly RectTransform complimentWords = null!;
    [SceneObject("UIRoot/StageCanvas/HideStage")] readonly CanvasGroup hideStage = null!;
    [Injection] readonly Stage stage = null!;
    [Managed] Chore? bannerChore;
    [Managed] Chore? hideStageChore;

    bool IsDrawing => bannerChore is { IsExecuting: true };

    /// <summary>Covers the board until the player leaves the stage.</summary>
    public void HideStage()
    {
        // An active cover is left alone, so a second dialog doesn't restart the fade from
        // transparent.
        if (hideStage.Node.ActiveSelf) return;
        hideStage.SetActive(true);
        hideStageChore = Chore.Execute(TweenAnimation.Play(TweenAnimation.Fade(hideStage, from: 0, to: 1, COVER_IN, Easing.Linear)));
    }

    void HideBanners()
    {
        lastOne.SetActive(false);
        fewLeft.SetActive(false);
        stabilizedBoard.SetActive(false);
        hideStage.SetActive(false);
    }

    /// <summary>
    /// Doesn't check for a running banner itself: callers must test IsDrawing first, or bannerChore
    /// would lose track of the one before.
    /// </summary>
    void Draw(RectTransform banner, string voice, bool forceVoice)
    {
        StageDirectorModule.PlayVoice(voice, force: forceVoice, stoppable: false, muteStoppable: 1);
        bannerChore = Chore.Execute(Animate, banner);
    }

    static IEnumerator Animate(RectTransform banner)
    {
        banner.SetActive(true);
        yield return AtEnd.GiveBack(() => banner.SetActive(false));
        yield return TweenAnimation.Play(Move(banner, BANNER_IN, Easing.BackOut, height: (-30, 0), (new(0.3f), Vector2.One), alpha: (0, 1)));
        // The wait is what the two tweens leave of the 2 seconds: 2 - 0.35 - 0.25 = 1.4.
        yield return WaitFor.GameSeconds(BANNER_SECONDS - BANNER_IN - BANNER_OUT);
        yield return TweenAnimation.Play(Move(banner, BANNER_OUT, Easing.QuadIn, height: (0, 40), (Vector2.One, new(1.1f)), alpha: (1, 0)));
    }

    [Handler]
    void Handler(StagePlayDirect.LastOne msg)
    {
        if (!IsDrawing) Draw(lastOne, "LastOne", forceVoice: true);
    }

    [Handler]
    void Handler(StagePlayDirect.FewLeft msg)
    {
        if (IsDrawing) return;
        // The children are named after the counts, so a Count of 3 needs a child called "3".
        fewLeftCounts.ShowOnlyChild($"{msg.Count}");
        Draw(fewLeft, "YouAlmostThere", forceVoice: true);
    }

    [Handler]
    void Handler(StagePlayDirect.Compliment msg)
    {
        // The first match wins, hence the descending order: 50 pieces fail 60 but pass 45, which
        // gives "Awesome". At 7 or fewer, Find returns an empty tuple whose word is null, the
        // pattern fails and nothing is drawn.
        if (IsDrawing || Array.Find(compliments, row => msg.Count > row.Above) is not (_, { } word, var voice)) return;
        complimentWords.ShowOnlyChild(word);
        Draw(stabilizedBoard, voice, forceVoice: false);
    }

    /// <summary>Covers the lost board when a dialog for another try opens.</summary>
    [Handler]
    void Handler(Dialog.Opening msg)
    {
        // The "or" belongs to the type pattern, so the stage must be finished for either dialog.
        if (stage.IsFinished && msg.Dialog is StagePrepareDialog or BoosterRecommendDialog) HideStage();
    }
}
