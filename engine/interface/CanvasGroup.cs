namespace Engine;

/// <summary>Fades a whole subtree, keeps its widgets from answering, or lets pointers pass through it.</summary>
public sealed class CanvasGroup : UIComponent, IDrawFilter
{
    float alpha = 1;

    /// <summary>How opaque the subtree is, from 0 to 1. Even at 0 it still takes clicks.</summary>
    public float Alpha { get => alpha; set => alpha = Math.Clamp(value, 0, 1); }

    /// <summary>Whether the widgets below answer. When off, raw clicks on graphics still arrive.</summary>
    public bool Interactable { get; set => Change(ref field, value); } = true;

    /// <summary>Whether the subtree takes pointers; when off, they pass through to what lies behind.</summary>
    public bool BlocksRaycasts { get; set => Change(ref field, value); } = true;

    /// <summary>Whether groups further up have no effect on this subtree.</summary>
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

    /// <summary>Whether the groups on a node and above it let its widgets answer.</summary>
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
