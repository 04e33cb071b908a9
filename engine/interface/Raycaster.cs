namespace Engine;

/// <summary>Makes the graphics of its canvas touchable, also on canvases below that have no raycaster of their own.</summary>
public sealed class Raycaster : UIComponent
{
    internal static bool Allows(SceneNode node)
    {
        for (var place = node; place is not null; place = place.ParentNode)
            foreach (var component in place.Components)
                if (component is Raycaster caster)
                    return caster.Enabled;
        return false;
    }
}
