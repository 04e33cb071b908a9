namespace Varnok;

/// <summary>An entry in a group of buttons (<see cref="ExpandableMenuEntity"/>), which knows whether it has anything to show.</summary>
public abstract class MenuSlotEntity : ResettableEntity
{
    /// <summary>Asks the group to check again which entries to show.</summary>
    public class RefreshVisibleCall : MessageBase
    {
        public MenuSlotEntity Menu = null!;
    }

    public bool IsVisible { get; private set; }

    /// <summary>The node to which the entry belongs while it is hidden.</summary>
    public RectTransform? HideSlot { get; set; }

    public abstract RectTransform RectTr { get; set; }
    public abstract Button Button { get; set; }

    /// <summary>Decides whether the entry is shown: receives what the group asks for and returns the answer; null for no change.</summary>
    public virtual Func<bool, bool>? CheckVisibleCondition { get; set; }

    /// <summary>Returns the priority; the entry with the highest comes first.</summary>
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
