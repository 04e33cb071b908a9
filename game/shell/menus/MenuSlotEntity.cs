namespace Varnok;

/// <summary>An entry of an <see cref="ExpandableMenuEntity"/>: it says whether it has something to show, and how important that is.</summary>
public abstract class MenuSlotEntity : ResettableEntity
{
    /// <summary>Asks the group to look at its entries again.</summary>
    public class RefreshVisibleCall : MessageBase
    {
        public MenuSlotEntity Menu = null!;
    }

    public bool IsVisible { get; private set; }

    /// <summary>Where it is kept while it is hidden.</summary>
    public RectTransform? HideSlot { get; set; }

    public abstract RectTransform RectTr { get; set; }
    public abstract Button Button { get; set; }

    /// <summary>The group gives what it would like to show and gets what is shown.</summary>
    public virtual Func<bool, bool>? CheckVisibleCondition { get; set; }

    /// <summary>The highest stands first.</summary>
    public abstract float GetPriority();
    public abstract bool IsDisplayable();

    public void SetVisible(bool isVisible)
    {
        IsVisible = isVisible;
        RectTr.SetActive(isVisible);
        if (!isVisible) RectTr.SetParent(HideSlot, false);
    }

    public void SetEnable(bool isEnable) => Button.Enabled = isEnable;

    public void SetParent(RectTransform parent)
    {
        RectTr.SetParent(parent, false);
        RectTr.LocalScale = Vector3.One;
        RectTr.LocalPosition = Vector3.Zero;
    }

    public void RefreshVisible() => new RefreshVisibleCall { Menu = this }.Dispatch();

    protected override bool OnSetup() => true;

    protected override void OnCleanup() => SetVisible(false);
}
