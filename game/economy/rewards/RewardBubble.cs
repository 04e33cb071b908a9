using System.Collections;

namespace Varnok;

/// <summary>
/// A small bubble that tells what is in a gift box. The caller doesn't have to close it: it closes at the next touch, on Escape, with the
/// dialog below it and when the game changes its state.
/// </summary>
public partial class RewardBubble : ResettableEntity<RewardBubble.Option>
{
    const float GROW_DURATION = 0.15f, WINDOW_MARGIN = 6;

    /// <summary>How far the tip stays away from the rounded corners.</summary>
    const float TIP_MARGIN = 44;

    static readonly Vector3 startScale = new(0, 0.5f, 1);

    [SceneObject("UIRoot/DialogCanvas")] readonly RectTransform dialogCanvas = null!;

    [Managed] Chore? rewardBubbleChore;

    /// <summary>The button that opened the bubble; null if it was no button.</summary>
    SceneNode? opener;
    RectTransform rootTr = null!, rewardBubble = null!, tipTr = null!;
    Vector2 tipHome;

    public static RewardBubble Show(Option option)
    {
        var bubble = new RewardBubble();
        bubble.Setup(option);
        return bubble;
    }

    protected override bool OnSetup(Option option)
    {
        dialogCanvas.SetActive(true);
        var template = option.Style == Style.Upper ? "UI/UpperRewardBubble" : "UI/SideRewardBubble";
        if (TemplatePool.Spawn(template, dialogCanvas)?.Transform is not RectTransform tr) return false;
        rootTr = tr;
        opener = EventSystem.Current?.Selected;
        rewardBubble = rootTr.FindChildByExactPath<RectTransform>("RewardBubble")!;
        tipTr = rewardBubble.FindChildByExactPath<RectTransform>("Bubble/Tip")!;
        tipHome = tipTr.AnchoredPosition;
        DispatcherNodeComponent.Register(rootTr, this);
        rootTr.SetActive(true);

        var text = rewardBubble.FindChildByExactPath<Text>("Text")!;
        text.SetActive(option.Text.Length > 0);
        TextExForLocalize.SetText(text, option.Text);
        UpdateRewardBubble(option.Items);
        SoundModule.PlaySound("ButtonClick2");
        rewardBubbleChore = Chore.Execute(Appear(option));
        return true;
    }

    protected override void OnCleanup()
    {
        if (!rootTr) return;
        tipTr.AnchoredPosition = tipHome;
        DispatcherNodeComponent.Unregister(rootTr, this);
        TemplatePool.Despawn(rootTr);
        rootTr = null!;
    }

    void UpdateRewardBubble(List<Item> items)
    {
        var itemsTr = rewardBubble.FindChildByName("RewardItem")!;
        itemsTr.SetChildrenActive(false);
        foreach (var (type, count) in items.Where(item => Enum.IsDefined(item.Type)))
        {
            var view = itemsTr.FindChildByName(viewNames[(int)type])!;
            view.SetActive(true);
            var amount = IsTimeLimited(type) ? I18N.GetLocalizedTimeSpanShort(TimeSpan.FromMinutes(count)) : $"x{count}";
            TextExForLocalize.SetText(view.FindChildByName<Text>("Num")!, amount);
        }
    }

    IEnumerator Appear(Option option)
    {
        var group = rootTr.GetComponent<CanvasGroup>()!;
        group.Alpha = 0;
        // By the next frame, the layout has its final size.
        yield return WaitFor.Update();
        group.Alpha = 1;
        var scale = new Vector3(option.Scale, option.Scale, 1);
        rewardBubble.LocalScale = scale;
        Place(option);
        yield return TweenAnimation.Over(GROW_DURATION, rate => rewardBubble.LocalScale = Vector3.Lerp(startScale, scale, Easing.CubicOut(rate)));
    }

    /// <summary>Places the bubble. Near the edge of the window it shifts along its tip; if that isn't enough, the tip moves too.</summary>
    void Place(Option option)
    {
        var mirror = option.TipDir == TipDir.Left ? 1 : -1;
        tipTr.Parent!.LocalScale = new(mirror, 1, 1);
        LayoutUtility.RebuildNow(rewardBubble);
        PointAt(option.Position);

        var slide = -WayIntoWindow() / option.Scale;
        var room = Vector2.Max(rewardBubble.Rect.Size - new Vector2(2 * TIP_MARGIN), Vector2.Zero);
        tipTr.AnchoredPosition = option.Style == Style.Upper
            ? tipHome with { X = TIP_MARGIN + Math.Clamp(tipHome.X + slide.X * mirror - TIP_MARGIN, 0, room.X) }
            : tipHome with { Y = Math.Clamp(tipHome.Y + slide.Y, -room.Y / 2, room.Y / 2) };
        PointAt(option.Position);
        rewardBubble.AnchoredPosition += WayIntoWindow();
    }

    /// <summary>Puts the end of the tip at this place, and makes it the point out of which the bubble grows.</summary>
    void PointAt(Vector3 position)
    {
        var tip = rewardBubble.ToLocal(tipTr.FindChildByName("Anchor")!.Position).AsVector2();
        rewardBubble.Pivot += tip / rewardBubble.Rect.Size;
        rewardBubble.Position = position with { Z = rootTr.Position.Z };
    }

    Vector2 WayIntoWindow()
    {
        var min = rootTr.ToLocal(RectTransformEx.GetWorldCornerMin(rewardBubble)) - RectTransformEx.GetLocalCornerMin(rootTr);
        var max = rootTr.ToLocal(RectTransformEx.GetWorldCornerMax(rewardBubble)) - RectTransformEx.GetLocalCornerMax(rootTr);
        var margin = new Vector2(WINDOW_MARGIN);
        return Vector2.Max(margin - min.AsVector2(), Vector2.Zero) - Vector2.Max(max.AsVector2() + margin, Vector2.Zero);
    }

    /// <summary>Closes the bubble. A button below the touch is pressed as well, unless it is the one that opened the bubble.</summary>
    [Handler("./Background")]
    void Handler(InputAssistant.PointerDown msg)
    {
        Cleanup();
        List<Graphic> under = [];
        EventSystem.HitTest(msg.Data.Position, under);
        msg.Data.PassesOn = under is [var top, ..] && top.Node.GetComponentInParent<Button>() is { } button && button.Node != opener;
    }

    [Handler] void Handler(BackKeyModule.CloseRewardBubbleCall call) => Cleanup();
    [Handler] void Handler(AppStateModule.StateChangeBegin msg) => Cleanup();
    [Handler] void Handler(Execution.Quitting msg) => Cleanup();

    /// <summary>Closes the bubble when another dialog gets the focus, which also happens when the one below it closes.</summary>
    [Handler] void Handler(DialogModule.Focused msg) => Cleanup();
}
