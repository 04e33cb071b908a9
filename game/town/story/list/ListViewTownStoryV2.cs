/*
 * Animates how rows of the town's to-do list come, get ticked and go. Adding and removing share
 * Resize, which scales rows and calls Arrange at each step so that the others close up or make
 * room. Entries join Data before their animation and leave it after theirs, so an index stays
 * valid while a row fades.
 */
using System.Collections;

namespace Varnok;

/// <summary>The rows of the town's to-do list. New ones slide in from the right; finished ones get a tick and fade.</summary>
public class ListViewTownStoryV2 : StoryList<ListViewTownStoryComponentV2, ListViewTownStoryDescriptionV2>
{
    const float REMOVE_ALPHA_ANIMATION_DURATION = 0.5f, REMOVE_SCALE_ANIMATION_DURATION = 0.3f, CHECK_ANIMATION_DURATION = 0.55f;
    const float ADD_SCALE_ANIMATION_DURATION = 0.3f, ADD_POSITION_ANIMATION_DURATION = 0.6f, ADD_POSITION_ANIMATION_DELAY = 0.15f;

    public override IEnumerator AddItemWithAnimation(List<ListViewTownStoryDescriptionV2> dataList)
    {
        var added = Append(dataList);
        // Append has already added the new entries, so the counts differ only if there were rows
        // before. One row added to two gives 3 > 1 and makes room first; rows in an empty list
        // just slide in.
        if (Data.Count > dataList.Count) yield return Resize(added, from: 0, to: 1, ADD_SCALE_ANIMATION_DURATION);
        yield return SlideIn(added, fromX: RectTr.Rect.width, ADD_POSITION_ANIMATION_DURATION, ADD_POSITION_ANIMATION_DELAY);
        // Isn't waited for: the routine ends while the rows still shake.
        foreach (var item in added) item.PlayShakeAnimation();
    }

    public override IEnumerator RemoveItemWithAnimation(int index)
    {
        if (ItemAt(index) is { } item)
        {
            yield return TweenAnimation.Play(TweenAnimation.Fade(item.Group, from: 1, to: 0, REMOVE_ALPHA_ANIMATION_DURATION, Easing.CubicOut));
            // A sole row leaves no gap to close.
            if (Data.Count > 1) yield return Resize([item], from: 1, to: 0, REMOVE_SCALE_ANIMATION_DURATION);
        }
        Data.RemoveAt(index);
    }

    public IEnumerator PlayCheckAnimation(int index)
    {
        ItemAt(index)?.ShowTick(isTicked: true);
        // Holds the tick in view before the caller goes on, and waits even if the row isn't on
        // display.
        yield return WaitFor.GameSeconds(CHECK_ANIMATION_DURATION);
    }

    public void PlayShakeAnimation()
    {
        foreach (var item in Shown) item.PlayShakeAnimation();
    }

    IEnumerator Resize(List<ListViewTownStoryComponentV2> items, float from, float to, float duration) =>
        TweenAnimation.Over(duration, Easing.CubicOut, eased =>
        {
            foreach (var item in items) item.Transform.LocalScale = new(float.Lerp(from, to, eased));
            Arrange();
        });
}
