using System.Collections;

namespace Varnok;

/// <summary>Shows the fifty rows of the butterfly hunt. The player's row is always visible, and climbs when its rank improves.</summary>
public class ButterflyCollectingEventRankingDialog : Dialog
{
    const float LIST_END_PADDING = 4;
    const float CLIMB_PAUSE = 1.5f, STEP_SECONDS = 0.25f, SCROLL_DELAY = 0.25f, SCROLL_EXTRA_SECONDS = 0.5f;

    [Injection] readonly ButterflyCollectingEventModule eventModule = null!;
    [Managed] readonly List<ButterflyCollectingEventRankingItem> items = [];
    [Managed] Chore? timerChore;
    [Managed] Chore? climbChore;

    ButterflyCollectingEventRankingItem playerItem = null!;
    RectTransform viewPortTr = null!;

    public override string TemplateName => "UI/ButterflyCollectingEventRankingDialog";
    public RectTransform ListTr { get; private set; } = null!;

    ButterflyCollectingEventRanking Ranking => eventModule.EventRanking;
    bool IsSorting => climbChore is { IsExecuting: true };
    float Scroll { get => ListTr.AnchoredPosition.Y; set => ListTr.AnchoredPosition = new(0, value); }

    public static ButterflyCollectingEventRankingDialog Show(DialogOptions options)
    {
        var dialog = new ButterflyCollectingEventRankingDialog { Options = options };
        DialogModule.Show(dialog);
        return dialog;
    }

    protected override bool OnSetup(RectTransform parentTr)
    {
        if (!base.OnSetup(parentTr)) return false;
        viewPortTr = Tr.FindChildByName<RectTransform>("Viewport")!;
        ListTr = Tr.FindChildByName<RectTransform>("List")!;
        CreateListItems();
        LoadPhotos();
        var end = eventModule.EventEndDateUtc;
        timerChore = Chore.Execute(EventTimer.Run(Tr.FindChildByPath<Text>("Timer/TimeText")!, () => end - TimeModule.UtcNow()));
        return true;
    }

    protected override void OnBackgroundTouched()
    {
        if (!IsSorting) base.OnBackgroundTouched();
    }

    void CreateListItems()
    {
        for (var i = 0; i < Ranking.GetCount(); i++)
        {
            var item = new ButterflyCollectingEventRankingItem();
            item.Setup(this, Ranking.GetAt(i));
            items.Add(item);
        }
        playerItem = items.Find(item => item.IsPlayer)!;
        playerItem.Tr.SiblingIndex = ListTr.ChildCount - 1;
        ListTr.SizeDelta = new(0, items.Count * playerItem.Height + LIST_END_PADDING);
        Scroll = ScrollToCentre(playerItem.Order);
    }

    /// <summary>Loads the portraits one by one, first those near the player's row, which are visible.</summary>
    void LoadPhotos()
    {
        foreach (var item in items.OrderBy(item => Math.Abs(item.Order - playerItem.Order)))
            if (ButterflyCollectingEventRanking.PhotoOf(item.Info) is { } photo && Ranking.LoadPhotoSprite(photo) is { } sprite)
                item.ApplyThumbnail(sprite);
    }

    float ScrollToCentre(int order) =>
        Math.Clamp((order + 0.5f) * playerItem.Height - viewPortTr.Rect.height / 2, 0, Math.Max(ListTr.Rect.height - viewPortTr.Rect.height, 0));

    /// <summary>Moves the player's row up one place at a time, and scrolls the list along.</summary>
    IEnumerator Climb()
    {
        var goal = playerItem.Info.Order;
        var distance = Math.Max(playerItem.Order - goal, 0);
        if (distance > 0) yield return WaitFor.Seconds(CLIMB_PAUSE);

        var time = TimeTracker.Create(SCROLL_DELAY, distance * STEP_SECONDS + SCROLL_EXTRA_SECONDS, ClockType.EngineFrameTime);
        float from = Scroll, to = ScrollToCentre(goal);
        while (playerItem.Order > goal || playerItem.IsMoving || !time.IsIntervalOver)
        {
            if (playerItem.Order > goal && !playerItem.IsMoving) Overtake(playerItem.Order - 1);
            Scroll = float.Lerp(from, to, Easing.SineOut(time.IntervalRate01));
            KeepInSight(playerItem.Top);
            yield return WaitFor.Update();
        }
        Scroll = to;
        // Other rows are only out of place if the player's count has become smaller.
        foreach (var item in items.Where(item => item.Order != item.Info.Order))
        {
            item.Tr.SetActive(true);
            item.Animate(item.Info.Order, STEP_SECONDS);
        }
    }

    void Overtake(int order)
    {
        items.Find(item => item.Order == order)!.Animate(order + 1, STEP_SECONDS);
        playerItem.Animate(order, STEP_SECONDS);
    }

    /// <summary>Hides the rows that are scrolled out of sight, as drawing all fifty would cost too much.</summary>
    void ShowRowsInSight()
    {
        foreach (var item in items)
            item.Tr.SetActive(item.IsPlayer || item.Top > Scroll - item.Height && item.Top < Scroll + viewPortTr.Rect.height);
    }

    /// <summary>Corrects the scrolling so that a row at this height stays visible, as on a long climb the list moves faster.</summary>
    void KeepInSight(float top) => Scroll = Math.Clamp(Scroll, top + playerItem.Height + LIST_END_PADDING - viewPortTr.Rect.height, Math.Max(top, 0));

    [Handler]
    void Handler(Ranking.Changed msg)
    {
        if (msg.Ranking == Ranking) items.Find(item => item.Info.Id == msg.Info.Id)?.Change(msg.Info);
    }

    [Handler]
    void Handler(Ranking.RecalculateFinished msg)
    {
        if (msg.Ranking != Ranking || IsClose || IsSorting) return;
        climbChore = new InputBlockingChore(Climb());
        climbChore.Execute();
    }

    [Handler]
    void Handler(ButterflyCollectingEventRanking.SpriteLoaded msg) =>
        items.Find(item => ButterflyCollectingEventRanking.PhotoOf(item.Info) == msg.Index)?.ApplyThumbnail(msg.Sprite);

    /// <summary>Keeps the player's row at the edge of the visible part when the list is scrolled past it.</summary>
    [Handler("./ScrollRect")]
    void Handler(InputAssistant.Vector2ValueChanged msg)
    {
        ShowRowsInSight();
        if (IsSorting || playerItem.IsMoving) return;
        var lowest = Scroll + viewPortTr.Rect.height - playerItem.Height - LIST_END_PADDING;
        playerItem.Top = Math.Clamp(playerItem.Order * playerItem.Height, Scroll, lowest);
    }

    [Handler("./InfoButton", ChoreScheme.SingleManaged)]
    IEnumerator Handler_InfoButton(InputAssistant.Clicked msg)
    {
        SoundModule.PlaySound("ButtonClick");
        yield return eventModule.ShowRules(I18N.GetText("btn_ok"), hideCloseButton: false, DialogOptions.AutoCloseChildDialog).WaitForClose();
    }

    [Handler("./CloseButton")]
    void Handler_CloseButton(InputAssistant.Clicked msg)
    {
        if (!IsSorting) CancelByButton(DialogCancelType.Close);
    }
}
