namespace Engine;

public enum CameraClear { Color, Nothing }

/// <summary>Looks at the world from straight above the picture plane. Only position, z rotation and size count.</summary>
public sealed class Camera : ScriptComponent
{
    public static Camera? Main => throw new NotImplementedException();

    /// <summary>The one that is drawing.</summary>
    public static Camera? Current { get; internal set; }

    /// <summary>Half of the height that is seen.</summary>
    public float OrthographicSize { get; set; } = 3.6f;
    public float Aspect { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }
    public float Depth { get; set; }
    public int CullingMask { get; set; } = -1;
    public CameraClear Clear { get; set; }
    public Color Background { get; set; } = Color.Black;
    public RenderTexture? Target { get; set; }

    /// <summary>Set by code it holds until <see cref="ResetViewMatrix"/>.</summary>
    public Matrix4x4 ViewMatrix { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }

    public Vector3 WorldToScreen(Vector3 point) => throw new NotImplementedException();
    public Vector3 ScreenToWorld(Vector3 point) => throw new NotImplementedException();
    public Vector3 WorldToViewport(Vector3 point) => throw new NotImplementedException();
    public Vector3 ViewportToWorld(Vector3 point) => throw new NotImplementedException();
    public Vector3 ScreenToViewport(Vector3 point) => throw new NotImplementedException();
    public void ResetViewMatrix() => throw new NotImplementedException();

    /// <summary>Draws now, into <see cref="Target"/>.</summary>
    public void Render() => throw new NotImplementedException();
    public void CopyFrom(Camera other) => throw new NotImplementedException();
}
