namespace Engine;

/// <summary>Fades, silences or lets through a whole subtree.</summary>
public sealed class CanvasGroup : UIComponent, IDrawFilter
{
    float alpha = 1;

    /// <summary>How opaque the subtree is. Even at 0 it still takes clicks.</summary>
    public float Alpha { get => alpha; set => alpha = Math.Clamp(value, 0, 1); }

    /// <summary>Off, the widgets below answer nothing, but raw clicks on graphics still arrive.</summary>
    public bool Interactable { get; set => Change(ref field, value); } = true;

    /// <summary>Off, pointers pass through the subtree.</summary>
    public bool BlocksRaycasts { get; set => Change(ref field, value); } = true;

    /// <summary>What is set on groups further up does not reach below this one.</summary>
    public bool IgnoreParents { get; set => Change(ref field, value); }

    void IDrawFilter.Apply(ref DrawLook look) => look.Alpha = IgnoreParents ? alpha : look.Alpha * alpha;

    internal override void SwitchedOn()
    {
        base.SwitchedOn();
        Tell();
    }

    internal override void SwitchedOff()
    {
        base.SwitchedOff();
        Tell();
    }

    /// <summary>Whether the groups on a node and above let its widgets answer.</summary>
    internal static bool AllowsInteraction(SceneNode node) => Allows(node, static group => group.Interactable);
    internal static bool AllowsRaycasts(SceneNode node) => Allows(node, static group => group.BlocksRaycasts);

    static bool Allows(SceneNode node, Func<CanvasGroup, bool> question)
    {
        for (var place = node; place is not null; place = place.ParentNode)
            foreach (var component in place.Components)
            {
                if (component is not CanvasGroup { Enabled: true } group) continue;
                if (!question(group)) return false;
                if (group.IgnoreParents) return true;
            }
        return true;
    }

    void Change(ref bool field, bool value)
    {
        if (field == value) return;
        field = value;
        if (IsActiveAndEnabled) Tell();
    }

    void Tell() => TellSubtree(Node, static component =>
    {
        if (component.IsLive) component.OnCanvasGroupChanged();
    });
}
