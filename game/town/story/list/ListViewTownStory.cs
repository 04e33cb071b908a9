/*
 * Animates the rows of the older to-do list and fills them with their data. New entries are
 * appended and slide in from the left. PlayStampAnimation marks a finished row, and
 * RemoveItemWithAnimation then slides it out, closes the gap and drops its entry from Data. Both
 * look the row up by index, so the stamp has to come before the removal.
 */
using System.Collections;

namespace Varnok;

/// <summary>What a row of the older to-do list shows.</summary>
public class ListViewTownStoryDescription : StoryListEntry
{
    public Sprite? Icon;
}

/// <summary>A row of the older to-do list.</summary>
public class ListViewTownStoryComponent : StoryListItem<ListViewTownStoryDescription>
{
    public Image Icon = null!, Stamp = null!;

    public override void SetData(ListViewTownStoryDescription data)
    {
        base.SetData(data);
        Icon.Sprite = data.Icon;
        Icon.SetActive(data.Icon != null);
        // Takes away the stamp that PlayStampAnimation leaves showing, so that a row filled anew
        // doesn't look finished.
        Stamp.SetActive(false);
    }

    public void SetStartButtonStatus(bool status) => StartButton.Interactable = status;
}

/// <summary>The rows of the older to-do list, which come from the left and leave that way.</summary>
public class ListViewTownStory : StoryList<ListViewTownStoryComponent, ListViewTownStoryDescription>
{
    const float SLIDE_SHARE = 0.7f, SLIDE_DURATION = 0.7f, SLIDE_DELAY = 0.2f, CLOSE_UP_DURATION = 0.3f;
    const float STAMP_DELAY = 0.1f, STAMP_DURATION = 0.25f, STAMP_SCALE = 2.2f, STAMP_SHAKE = 5, STAMP_REST = 0.2f;

    /// <summary>
    /// Negative, so rows start and end left of their place: a template 600 wide gives -420.
    /// </summary>
    float SlideWay => -SLIDE_SHARE * ItemTemplate!.RectTr.Rect.width;

    public override IEnumerator AddItemWithAnimation(List<ListViewTownStoryDescription> dataList) => SlideIn(Append(dataList), SlideWay, SLIDE_DURATION, SLIDE_DELAY);

    public override IEnumerator RemoveItemWithAnimation(int index)
    {
        // Registered before the early exit below, so that the entry also goes when its row isn't
        // on display. The index must be valid, or RemoveAt throws.
        yield return AtEnd.GoOn(() =>
        {
            Data.RemoveAt(index);
            FollowScroll(on: true);
        });
        if (ItemAt(index) is not { } item) yield break;
        FollowScroll(on: false);
        // Keeps the starting places, because the tweens below overwrite the positions they start
        // from. The removed row has to come first, as rows[0] stands for it.
        var rows = Shown.Where(row => row.Index >= index).Select(row => (row.RectTr, Place: row.RectTr.AnchoredPosition)).ToList();
        yield return TweenAnimation.Over(SLIDE_DURATION, Easing.CubicOut, eased =>
        {
            item.RectTr.AnchoredPosition = rows[0].Place + new Vector2(SlideWay * eased, 0);
            item.Group.Alpha = 1 - eased;
        });
        yield return TweenAnimation.Over(CLOSE_UP_DURATION, rate =>
        {
            // Each row moves to the old place of the one above: rows at 0, -100 and -200 leave the
            // last two at 0 and -100. If the last row is removed, there are no pairs and this only
            // waits.
            foreach (var (above, row) in rows.Zip(rows.Skip(1))) row.RectTr.AnchoredPosition = Vector2.Lerp(row.Place, above.Place, rate);
        });
        item.RectTr.AnchoredPosition = rows[0].Place;
    }

    /// <summary>Stamps a row as done.</summary>
    public IEnumerator PlayStampAnimation(int index)
    {
        if (ItemAt(index)?.Stamp is not { } stamp) yield break;
        yield return WaitFor.GameSeconds(STAMP_DELAY);
        stamp.SetActive(true);
        yield return TweenAnimation.Over(STAMP_DURATION, Easing.CubicIn, eased =>
        {
            // The stamp shrinks while it becomes opaque: halfway, at 0.5, its scale is 1.6 and its
            // alpha 0.5.
            stamp.Transform.LocalScale = new(float.Lerp(STAMP_SCALE, 1, eased));
            stamp.Color = stamp.Color with { a = eased };
        });
        yield return TweenAnimation.Play(new TweenAnimation.Data
        {
            AnimType = TweenAnimation.AnimationType.ShakePosition, Tr = stamp.Transform, ShakePositionAmount = STAMP_SHAKE, Duration = STAMP_REST,
        });
        yield return WaitFor.GameSeconds(STAMP_REST);
    }
}
