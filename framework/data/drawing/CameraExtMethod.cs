namespace Quorin;

public static class CameraExtMethod
{
    /// <summary>Converts a position in the world to pixels from the upper left corner of the screen, with y growing downward.</summary>
    public static Vector3 WorldToGuiPoint(this Camera camera, Vector3 position)
    {
        var point = camera.WorldToScreen(position);
        return point with { Y = Screen.Height - point.Y };
    }

    /// <summary>Converts a position in the world to one in the camera's view, where each axis goes from -1 to 1.</summary>
    public static Vector3 WorldToExtendedViewportPoint(this Camera camera, Vector3 position)
    {
        var point = camera.WorldToViewport(position);
        return new(2 * point.X - 1, 2 * point.Y - 1, point.Z);
    }

    /// <summary>Draws once into <paramref name="rt"/> and copies its lower left part to the texture. The caller must apply that.</summary>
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
