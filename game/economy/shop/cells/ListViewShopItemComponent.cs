using System.Collections;

namespace Varnok;

/// <summary>One line of the coin shop, which is a column with one or two cells. It takes the cells from the pool of templates.</summary>
public class ListViewShopItemComponent : ListItem<ListViewShopItemDescription>
{
    /// <summary>The height from which lines drop in and to which they leave, and the seconds that this takes.</summary>
    public const float TWEEN_HEIGHT = 1000, TWEEN_SECONDS = 0.45f;

    const float ENTER_DELAY = 0.03f;

    /// <summary>The place of a single cell.</summary>
    public RectTransform? CenterSlot;

    /// <summary>The places of a pair.</summary>
    public List<RectTransform> DuelSlot = [];

    readonly List<ShopItemComponent> shopItems = [];
    Chore? enterTween;
    bool tweened;

    public CanvasGroup CanvasGroup => GetComponent<CanvasGroup>()!;

    public override void SetData(ListViewShopItemDescription data)
    {
        Clear();
        List<RectTransform> anchors = data.ShopItems.Count switch { 1 => [CenterSlot!], 2 => DuelSlot, _ => [] };
        foreach (var (slot, anchor) in data.ShopItems.Zip(anchors)) AddCell(slot, anchor);
        if (!data.DoEnterTween || tweened) return;
        tweened = true;
        enterTween = Chore.Execute(Enter);
    }

    public override void MovedToCache()
    {
        Clear();
        tweened = false;
    }

    public void Clear()
    {
        enterTween.SafeCancel();
        CanvasGroup.Alpha = 1;
        foreach (var cell in shopItems)
        {
            cell.CleanUp();
            TemplatePool.Despawn(cell);
        }
        shopItems.Clear();
    }

    protected override void OnDestroy() => enterTween.SafeCancel();

    void AddCell(ShopItemSlot slot, RectTransform anchor)
    {
        if (TemplatePool.Spawn(slot.TemplateName, anchor)?.GetComponent<ShopItemComponent>() is not { } cell) return;
        cell.Node.SetActive(true);
        cell.RectTr.LocalScale = Vector3.One;
        cell.RectTr.AnchoredPosition = Vector2.Zero;
        cell.Setup(slot);
        shopItems.Add(cell);
    }

    /// <summary>Lets the cells drop in. One routine moves all of them, so that cancelling it stops them all.</summary>
    IEnumerator Enter()
    {
        ShowEntered(0);
        yield return WaitFor.GameSeconds(Math.Max(Index - 1, 0) * ENTER_DELAY);
        yield return TweenAnimation.Over(TWEEN_SECONDS, Easing.SineOut, ShowEntered);
    }

    void ShowEntered(float part)
    {
        CanvasGroup.Alpha = part;
        foreach (var cell in shopItems) cell.RectTr.AnchoredPosition = new(0, TWEEN_HEIGHT * (1 - part));
    }
}
