namespace Varnok;

/// <summary>Draws an outline of its node's rectangle.</summary>
public class ScreenBorderGizmo : ScriptComponent, IGizmoSource
{
    public Color RectColor = new(1, 0, 0);

    public void OnDrawGizmos()
    {
        Gizmos.Color = RectColor;
        Gizmos.DrawWireCube(Transform.Position, new(((RectTransform)Transform).Rect.Size, 0));
    }
}
