namespace Quorin;

public static class CameraExtMethod
{
    /// <summary>In pixels from the upper left corner, y down.</summary>
    public static Vector3 WorldToGuiPoint(this Camera camera, Vector3 position)
    {
        var point = camera.WorldToScreen(position);
        return point with { Y = Screen.Height - point.Y };
    }

    /// <summary>From -1 to 1 across the view.</summary>
    public static Vector3 WorldToExtendedViewportPoint(this Camera camera, Vector3 position)
    {
        var point = camera.WorldToViewport(position);
        return new(2 * point.X - 1, 2 * point.Y - 1, point.Z);
    }

    /// <summary>Draws once into <paramref name="rt"/> and copies its lower left part into the texture, which the caller applies.</summary>
    public static void Capture(this Camera camera, RenderTexture rt, Texture2D resultTex)
    {
        var target = camera.Target;
        camera.Target = rt;
        camera.Render();
        camera.Target = target;
        RenderTextureEx.PushActive(rt);
        resultTex.ReadTarget(new Rect(0, 0, resultTex.Width, resultTex.Height), 0, 0);
        RenderTextureEx.PopActive();
    }
}
