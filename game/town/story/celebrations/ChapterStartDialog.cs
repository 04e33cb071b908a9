/*
 * Lowers a banner with the chapter's number and name to a jingle, and raises it again after a few
 * seconds. Show only fills in the data and hands the dialog to DialogModule; OnSetup then writes
 * the texts, and the two animations move the banner in and out.
 */
using System.Collections;

namespace Varnok;

/// <summary>The banner that announces a chapter. It closes by itself.</summary>
public class ChapterStartDialog : Dialog
{
    const float DIALOG_SURVIVAL_DURATION = 4.5f, LOWER_DURATION = 0.6f, RAISE_DURATION = 0.4f;

    /// <summary>
    /// Anchored positions: the banner travels 288 units, from 280 above its anchor to 8 below it.
    /// </summary>
    static readonly Vector2 hanging = new(0, -8), raised = new(0, 280);

    /// <summary>The name of the chapter in the player's language.</summary>
    public string ChapterName { get; init; } = "";
    public int ChapterNum { get; init; }

    public override string TemplateName => "UI/ChapterStartDialog";

    RectTransform Banner => Tr.FindChildByName<RectTransform>("chapter_start")!;

    public static ChapterStartDialog Show(string chapterName, int chapterNum, DialogOptions options)
    {
        var dialog = new ChapterStartDialog { ChapterName = chapterName, ChapterNum = chapterNum, Options = options, AutoClose = DIALOG_SURVIVAL_DURATION };
        DialogModule.Show(dialog);
        return dialog;
    }

    protected override bool OnSetup(RectTransform parentTr)
    {
        if (!base.OnSetup(parentTr)) return false;
        TextExForLocalize.SetLocalizedFormatText(Banner.FindChildByName<Text>("TitleText")!, "chapter_name", ChapterNum);
        // The name is already translated, so it only gets brackets, while the number above goes
        // through a translated format.
        TextExForLocalize.SetFormatText(Banner.FindChildByName<Text>("ChapterTitle")!, "[{0}]", ChapterName);
        return true;
    }

    protected override IEnumerator InAnimation()
    {
        SoundModule.PlaySound("DayStart_jingle");
        Tr.SetActive(true);
        yield return TweenAnimation.Slide(Banner, raised, hanging, LOWER_DURATION, Easing.BackOut);
    }

    protected override IEnumerator OutAnimation()
    {
        // Starts from where the banner is, so that closing it while it is still coming down causes
        // no jump.
        yield return TweenAnimation.Slide(Banner, Banner.AnchoredPosition, raised, RAISE_DURATION, Easing.BackIn);
        Tr.SetActive(false);
    }
}
