namespace Engine;

public enum CameraClear { Color, Nothing }

/// <summary>Looks at the world from straight above the picture plane. Only position, z rotation and size count.</summary>
public sealed class Camera : ScriptComponent
{
    static readonly List<Camera> enabled = [];

    /// <summary>Components beside this one, of which some want to hear when it draws.</summary>
    readonly List<ScriptComponent> listeners = [];
    float? aspect;
    Matrix4x4? viewMatrix;

    internal static List<Camera> AllEnabled => enabled;

    /// <summary>The lowest camera that draws to the screen.</summary>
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

    /// <summary>The camera that is drawing now.</summary>
    public static Camera? Current { get; private set; }

    /// <summary>Half of the height that is seen.</summary>
    public float OrthographicSize { get; set; } = 3.6f;

    /// <summary>Width by height of what it draws to, until it is set. No setting: a copy would hold on to the first window's.</summary>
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

    /// <summary>From the world to the camera. Set by code it holds until <see cref="ResetViewMatrix"/>.</summary>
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

    /// <summary>From the world to -1..1 over the picture.</summary>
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

    /// <summary>Draws now, into <see cref="Target"/>.</summary>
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

    /// <summary>Each component gets the picture of the one before; the last one brings it to where the camera draws.</summary>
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
