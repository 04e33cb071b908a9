namespace Varnok;

/// <summary>A menu of the photo studio that chooses one thing for the picture, from the named children of a list.</summary>
public abstract class ScreenshotDetailMenu : DisposableEntity
{
    protected const string CANVAS = "UIRoot/RunwayCanvas";
    protected const string PANEL = CANVAS + "/ScreenshotMode/DetailMenu", BUTTONS = CANVAS + "/ScreenshotMode/DefaultRightButtons";

    public enum DetailMenuType { Background, Animation, ExtraCharacter, Logo }

    public abstract RectTransform MenuTr { get; set; }
    public RectTransform ItemListTr { get; private set; } = null!;

    /// <summary>The name of the chosen item.</summary>
    protected abstract string SelectedName { get; }

    protected IEnumerable<Transform> Items => Enumerable.Range(0, ItemListTr.ChildCount).Select(ItemListTr.GetChild);

    /// <summary>Prepares the menu; called each time the studio opens.</summary>
    public abstract void SetupMenu();

    /// <summary>Marks the chosen item, and shows it on the button that opens the menu.</summary>
    /// <param name="updateScroll">Also scrolls the item to the middle, for which the panel must be active.</param>
    public void UpdateListItems(bool updateScroll)
    {
        foreach (var item in Items)
        {
            var isSelected = item.Name == SelectedName;
            item.SetChildActiveByName("Selected", isSelected);
            if (!isSelected) continue;
            ShowOnButton(item);
            if (updateScroll) ScrollListToTarget((RectTransform)item);
        }
    }

    protected override bool OnInitialize()
    {
        ItemListTr = MenuTr.FindChildByPath<RectTransform>("Viewport/List")!;
        return true;
    }

    protected override void OnCleanup() => MenuTr.SetActive(false);

    protected abstract void ShowOnButton(Transform item);

    /// <summary>Called when the player has clicked an item other than the chosen one.</summary>
    protected abstract void Choose(string itemName);

    protected void Click(InputAssistant.Clicked msg)
    {
        if (msg.SceneNode.Name == SelectedName) return;
        SoundModule.PlaySound("ButtonClick");
        Choose(msg.SceneNode.Name);
    }

    /// <summary>Adds a copy of the hidden node "Item" to the end of the list, for menus whose items depend on the characters.</summary>
    protected Transform AddItem(string name)
    {
        var item = EngineObject.Instantiate(MenuTr.FindChildByName("Item")!.Node);
        item.Name = name;
        item.Transform.SetParent(ItemListTr, keepWorld: false);
        item.SetActive(true);
        return item.Transform;
    }

    /// <summary>Removes all items but the first one, which are those that <see cref="AddItem"/> has added.</summary>
    protected void RemoveAddedItems()
    {
        foreach (var item in Items.Skip(1).ToList()) EngineObject.DestroyNow(item.Node);
    }

    protected static Image PictureOf(Transform item, string path = "Image") => item.FindChildByPath<Image>(path)!;

    void ScrollListToTarget(RectTransform target)
    {
        Canvas.RebuildNow();
        var viewport = (RectTransform)ItemListTr.Parent!;
        var middle = -RectUtility.BoundsIn(target, ItemListTr).Center.Y;
        var farthest = Math.Max(ItemListTr.Rect.height - viewport.Rect.height, 0);
        MenuTr.GetComponent<ScrollRect>()!.StopMovement();
        ItemListTr.AnchoredPosition = new(0, Math.Clamp(middle - viewport.Rect.height / 2, 0, farthest));
    }
}
