/*
 * Apply calls these setters in each frame with the values in between, and Finish calls them with
 * the final ones. Position, scale and rotation go to Tr, which PlayTween fills from RectTr when it
 * is null; before that, a Data with only RectTr isn't moved by them. The anchored position needs
 * RectTr itself.
 */
namespace Varnok;

// The part of the movements that writes the values to their targets. Missing or destroyed targets are skipped.
public static partial class TweenAnimation
{
    static readonly int alphaId = Shader.Id("_Alpha");
    static readonly int colorId = Shader.Id("_Color");
    static readonly List<Renderer> renderers = [];

    public static void SetPosition(Data data, Vector3 position)
    {
        if (data.Tr) data.Tr.LocalPosition = position;
    }

    public static void SetGlobalPosition(Data data, Vector3 position)
    {
        if (data.Tr) data.Tr.Position = position;
    }

    public static void SetAnchoredPosition(Data data, Vector3 position)
    {
        if (data.RectTr) data.RectTr.AnchoredPosition = new Vector2(position.X, position.Y);
    }

    public static void SetScale(Data data, Vector3 scale)
    {
        if (data.Tr) data.Tr.LocalScale = scale;
    }

    public static void SetRotation(Data data, Quaternion rotation)
    {
        if (data.Tr) data.Tr.LocalRotation = rotation;
    }

    public static void SetAlpha(Data data, float alpha)
    {
        if (data.CanvasGroup) data.CanvasGroup.Alpha = alpha;
        if (data.Graphic) data.Graphic.Color = data.Graphic.Color with { a = alpha };
        if (data.SpriteRenderer) data.SpriteRenderer.Color = data.SpriteRenderer.Color with { a = alpha };
        if (data.Text) data.Text.Color = data.Text.Color with { a = alpha };
        // An initialized character fades through its skeleton, and SceneNode is then ignored even
        // if it is set.
        if (data.RigCharacter is { IsInitialized: true }) data.RigCharacter.Skeleton.Alpha = alpha;
        else if (data.SceneNode) SetAlpha(data.SceneNode, alpha);
    }

    static void SetAlpha(SceneNode node, float alpha)
    {
        node.GetComponentsInChildren(renderers);
        // A material with _Alpha keeps its _Color unchanged; the alpha of _Color is only the
        // fallback.
        foreach (var renderer in renderers)
            foreach (var material in renderer.Materials)
                if (material.Has(alphaId)) material.SetFloat(alphaId, alpha);
                else if (material.Has(colorId)) material.SetColor(colorId, material.GetColor(colorId) with { a = alpha });
        // The list is static and shared by all fades, so it would otherwise hold on to these
        // renderers until the next one.
        renderers.Clear();
    }
}
