namespace Engine;

public enum CameraClear { Color, Nothing }

/// <summary>Draws what lies on a flat world, seen from straight above. Only its position, z rotation and size count.</summary>
public sealed class Camera : ScriptComponent
{
    static readonly List<Camera> enabled = [];

    /// <summary>The components on this node, some of which want to hear when the camera draws.</summary>
    readonly List<ScriptComponent> listeners = [];
    float? aspect;
    Matrix4x4? viewMatrix;

    internal static List<Camera> AllEnabled => enabled;

    /// <summary>The camera of the lowest depth among those that draw to the screen; null when there is none.</summary>
    public static Camera? Main
    {
        get
        {
            Camera? lowest = null;
            foreach (var camera in enabled)
                if (!camera.Target && (lowest is null || camera.Depth < lowest.Depth))
                    lowest = camera;
            return lowest;
        }
    }

    /// <summary>The camera that is drawing just now; null between cameras.</summary>
    public static Camera? Current { get; private set; }

    /// <summary>Half of the height that the camera sees, in units of the world.</summary>
    public float OrthographicSize { get; set; } = 3.6f;

    /// <summary>Width by height of the picture, until code sets it. No setting: a copy would keep the first window's ratio.</summary>
    [RunTimeOnly]
    public float Aspect
    {
        get => aspect ?? (float)PixelWidth / PixelHeight;
        set => aspect = value;
    }

    public float Depth { get; set; }
    public int CullingMask { get; set; } = -1;
    public CameraClear Clear { get; set; }
    public Color Background { get; set; } = Color.Black;
    public RenderTexture? Target { get; set; }

    /// <summary>Turns world coordinates into the camera's. Once set by code, it holds until <see cref="ResetViewMatrix"/>.</summary>
    public Matrix4x4 ViewMatrix
    {
        get
        {
            if (viewMatrix is { } set) return set;
            var right = Vector3.Transform(Vector3.UnitX, Transform.Rotation);
            var place = Transform.Position;
            return Matrix4x4.CreateTranslation(-place.X, -place.Y, 0) * Matrix4x4.CreateRotationZ(-MathF.Atan2(right.Y, right.X));
        }
        set => viewMatrix = value;
    }

    int PixelWidth => Target ? Target!.Width : Screen.Width;
    int PixelHeight => Target ? Target!.Height : Screen.Height;

    /// <summary>Turns world coordinates into those of the picture, from -1 to 1.</summary>
    internal Matrix3x2 ToClip
    {
        get
        {
            var view = ViewMatrix;
            return new Matrix3x2(view.M11, view.M12, view.M21, view.M22, view.M41, view.M42) * Matrix3x2.CreateScale(1 / (OrthographicSize * Aspect), 1 / OrthographicSize);
        }
    }

    public Vector3 WorldToScreen(Vector3 point) => ViewportToScreen(WorldToViewport(point));
    public Vector3 ScreenToWorld(Vector3 point) => ViewportToWorld(ScreenToViewport(point));

    public Vector3 WorldToViewport(Vector3 point)
    {
        var clip = Vector2.Transform(new(point.X, point.Y), ToClip);
        return new((clip.X + 1) / 2, (clip.Y + 1) / 2, 0);
    }

    public Vector3 ViewportToWorld(Vector3 point)
    {
        if (!Matrix3x2.Invert(ToClip, out var toWorld)) return default;
        return new(Vector2.Transform(new(point.X * 2 - 1, point.Y * 2 - 1), toWorld), 0);
    }

    public Vector3 ScreenToViewport(Vector3 point) => new(point.X / PixelWidth, point.Y / PixelHeight, 0);

    public void ResetViewMatrix() => viewMatrix = null;

    /// <summary>Draws into <see cref="Target"/> now instead of at the end of the frame.</summary>
    public void Render()
    {
        if (!Painter.Device.IsWatched) return;
        Painter.Flush();
        Painter.Render(this);
        Painter.Flush();
    }

    /// <summary>Takes over the settings and the place of another camera.</summary>
    public void CopyFrom(Camera other)
    {
        (OrthographicSize, Depth, CullingMask, Clear, Background, Target) =
            (other.OrthographicSize, other.Depth, other.CullingMask, other.Clear, other.Background, other.Target);
        (aspect, viewMatrix) = (other.aspect, other.viewMatrix);
        (Transform.Position, Transform.Rotation) = (other.Transform.Position, other.Transform.Rotation);
    }

    internal void Draw(DrawList list)
    {
        var outer = Current;
        Current = this;
        Node.GetComponents(listeners);
        Tell(Callbacks.BeforeCull, static c => c.OnBeforeCull());
        Tell(Callbacks.BeforeRender, static c => c.OnBeforeRender());

        var changesImage = FindListener(Callbacks.CameraImage, 0) >= 0;
        var picture = changesImage ? RenderTexture.Temporary(PixelWidth, PixelHeight) : Target.OrNull();
        Color? clearTo = Clear == CameraClear.Color ? Background : changesImage ? Color.Clear : null;
        list.BeginPass(new() { Target = picture, Width = PixelWidth, Height = PixelHeight, ToClip = ToClip, ClearTo = clearTo });
        DrawTree.Draw(this, list);
        list.EndPass();

        if (changesImage) PassOn(picture!);
        Tell(Callbacks.AfterRender, static c => c.OnAfterRender());
        Current = outer;
    }

    /// <summary>Hands the picture from one component to the next, which may change it; the last one draws it to the target.</summary>
    void PassOn(RenderTexture picture)
    {
        Painter.Flush();
        for (var i = FindListener(Callbacks.CameraImage, 0); i >= 0;)
        {
            var following = FindListener(Callbacks.CameraImage, i + 1);
            var next = following < 0 ? Target.OrNull() : RenderTexture.Temporary(PixelWidth, PixelHeight);
            try
            {
                listeners[i].OnCameraImage(picture, next);
            }
            catch (Exception e)
            {
                EngineConsole.Exception(e);
            }
            RenderTexture.Release(picture);
            if (next is not null) picture = next;
            i = following;
        }
    }

    void Tell(Callbacks callback, Action<ScriptComponent> call)
    {
        for (var i = FindListener(callback, 0); i >= 0; i = FindListener(callback, i + 1)) Guard.Call(listeners[i], call);
    }

    int FindListener(Callbacks callback, int from)
    {
        for (var i = from; i < listeners.Count; i++)
            if (listeners[i].IsActiveAndEnabled && listeners[i].Kind.Has(callback))
                return i;
        return -1;
    }

    Vector3 ViewportToScreen(Vector3 point) => new(point.X * PixelWidth, point.Y * PixelHeight, 0);

    internal override void SwitchedOn()
    {
        base.SwitchedOn();
        enabled.Add(this);
    }

    internal override void SwitchedOff()
    {
        base.SwitchedOff();
        enabled.Remove(this);
    }
}
