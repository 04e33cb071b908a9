using System.Collections;

namespace Varnok;

// The part of a group of buttons that unfolds and folds it, and shows its entries in turn.
public abstract partial class ExpandableMenuEntity
{
    const float SWAP_SECONDS = 0.2f, ZOOM_SECONDS = 0.15f, ZOOM_GAP = 0.05f;

    /// <summary>Seconds to move the group itself, and the time to add for each entry.</summary>
    const float MOVE_SECONDS = 0.2f, UNFOLDING_EXTRA = 0.05f, FOLDING_EXTRA = 0.025f;

    readonly List<RectTransform> tempList = [];

    /// <summary>The movement of the group, which is stopped together with the unfolding or folding that started it.</summary>
    [Managed] Chore? movement;

    void Move(bool instant, Func<IEnumerator> routine, Action atOnce)
    {
        swapTime = 0;
        expandingChore.SafeCancel();
        movement.SafeCancel();
        swapChore.SafeCancel();
        expandingChore = null;
        if (instant)
        {
            atOnce();
            return;
        }
        expandingChore = Chore.Create(routine);
        // This happens however the routine ends, as the buttons were switched off meanwhile.
        expandingChore.OnFinished += _ => RefreshEnable();
        expandingChore.Execute();
    }

    void Expanded(bool refresh)
    {
        if (refresh) RefreshSlotVisible();
        SetX(GetExpendedX());
        ShowArrow(true);
    }

    void Contracted()
    {
        ShowArrow(false);
        RefreshSlotVisible();
        SetX(ShowX);
        swapTime = 0;
    }

    IEnumerator ExpandingChore()
    {
        RefreshSlotVisible();
        RefreshEnable();
        SetX(ShowX);
        CollectUnfolded();
        List<TweenAnimation.Data> tweens = [SlideTo(ShowX, GetExpendedX(), MOVE_SECONDS + UNFOLDING_EXTRA * tempList.Count, Easing.QuartOut)];
        for (var i = 0; i < tempList.Count; i++)
        {
            tempList[i].LocalScale = new Vector3(0, 0, 1);
            tweens.Add(Zoom(tempList[i], 0, 1, Easing.QuadIn, ZOOM_GAP * i));
        }
        yield return Play(tweens);
        Expanded(false);
        yield return Exitable.Action(() => RefreshVisible(false));
    }

    IEnumerator ContractingChore()
    {
        SetX(GetExpendedX());
        ShowArrow(false);
        RefreshEnable();
        CollectUnfolded();
        List<TweenAnimation.Data> tweens = [SlideTo(GetExpendedX(), ShowX, MOVE_SECONDS + FOLDING_EXTRA * tempList.Count, Easing.QuadIn)];
        for (var i = 0; i < tempList.Count; i++) tweens.Add(Zoom(tempList[i], 1, 0, Easing.QuadOut, ZOOM_GAP * (tempList.Count - 1 - i)));
        yield return Play(tweens);
        Contracted();
        yield return Exitable.Action(() => RefreshVisible(false));
    }

    /// <summary>Slides the group out with one entry and back in with the next.</summary>
    IEnumerator SwapChore()
    {
        yield return TweenAnimation.SlideX(RectTr, ShowX, HideX, SWAP_SECONDS, Easing.Linear);
        var (shown, next) = (SlotEntities[0], SlotEntities[1]);
        shown.SetVisible(false);
        swapIndex++;
        SortSlotEntities();
        Place(next, MainSlot);
        yield return TweenAnimation.SlideX(RectTr, HideX, ShowX, SWAP_SECONDS, Easing.Linear);
    }

    IEnumerator Play(List<TweenAnimation.Data> tweens)
    {
        movement = TweenAnimation.CreateChore(tweens);
        yield return WaitFor.Chore(movement);
    }

    TweenAnimation.Data SlideTo(float from, float to, float seconds, Func<float, float> easing) => new()
    {
        AnimType = TweenAnimation.AnimationType.AnchoredPosition,
        RectTr = RectTr,
        AnchoredPositionFrom = new Vector3(from, RectTr.AnchoredPosition.Y, 0),
        AnchoredPositionTo = new Vector3(to, RectTr.AnchoredPosition.Y, 0),
        Duration = seconds,
        EasingFunc = easing,
    };

    static TweenAnimation.Data Zoom(RectTransform tr, float from, float to, Func<float, float> easing, float delay) => new()
    {
        AnimType = TweenAnimation.AnimationType.Scale,
        Tr = tr,
        ScaleFrom = new Vector3(from, from, 1),
        ScaleTo = new Vector3(to, to, 1),
        Duration = ZOOM_SECONDS,
        Delay = delay,
        EasingFunc = easing,
    };

    void CollectUnfolded()
    {
        tempList.Clear();
        foreach (var slot in Slots)
            if (slot.ChildCount > 0)
                tempList.Add((RectTransform)slot.GetChild(0));
    }

    /// <summary>Returns the position that leaves room for the last visible entry.</summary>
    float GetExpendedX() => ShowX - (Slots.FindLast(slot => slot.ChildCount > 0)?.AnchoredPosition.X ?? 0);

    void ShowArrow(bool expanded)
    {
        ExpandedImage.SetActive(expanded);
        FoldedImage.SetActive(!expanded);
    }
}
