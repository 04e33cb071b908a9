using System.Collections;

namespace Varnok;

/// <summary>The rows of the mailbox. A finished one slides out, and those below it move up.</summary>
public class ListViewMailbox : ListView<ListViewMailboxComponent, ListViewMailboxDescription>
{
    const float CLEAR_ANIMATION_DURATION = 0.7f, SCROLL_ANIMATION_DURATION = 0.3f;

    /// <summary>Returns the view of a row; null while the row is out of sight.</summary>
    public ListViewMailboxComponent? ViewOf(ListViewMailboxDescription row) => ItemAt(Data.IndexOf(row));

    public void Redraw(ListViewMailboxDescription row) => ViewOf(row)?.SetData(row);

    /// <summary>Allows or blocks clicks on the rows. Blocking also stops scrolling, so that every view keeps its row.</summary>
    public void EnableAllButtons(bool enable)
    {
        GetComponent<CanvasGroup>()!.BlocksRaycasts = enable;
        Scroll!.StopMovement();
    }

    public IEnumerator RemoveItemWithAnimation(ListViewMailboxDescription row)
    {
        yield return AtEnd.GoOn(() =>
        {
            Data.RemoveAt(Data.IndexOf(row));
            FollowScroll(on: true);
            new MailBoxDialog.ContentCountChanged().Dispatch();
        });
        if (ViewOf(row) is not { } view) yield break;
        FollowScroll(on: false);
        yield return TweenAnimation.Over(CLEAR_ANIMATION_DURATION, Easing.CubicOut, view.SlideOut);
        var rise = new Vector2(0, view.RectTr.Rect.height + Spacing);
        var below = Shown.Where(other => other.Index > view.Index).Select(other => (other.RectTr, From: other.RectTr.AnchoredPosition)).ToList();
        yield return TweenAnimation.Over(SCROLL_ANIMATION_DURATION, rate =>
        {
            foreach (var (rect, from) in below) rect.AnchoredPosition = from + rise * rate;
        });
    }
}
