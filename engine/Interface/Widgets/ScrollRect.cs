namespace Engine;

/// <summary>A window onto larger content. Gives at its ends and springs back.</summary>
public class ScrollRect : UIComponent
{
    public RectTransform? Viewport { get; set; }
    public RectTransform? Content { get; set; }
    public bool Horizontal { get; set; }
    public bool Vertical { get; set; } = true;
    public bool Inertia { get; set; } = true;

    /// <summary>0 left, 1 right.</summary>
    public float HorizontalPosition { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }

    /// <summary>0 bottom, 1 top.</summary>
    public float VerticalPosition { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }
    public Vector2 Velocity { get; set; }
    public event Action<Vector2>? Scrolled;

    public void StopMovement() => throw new NotImplementedException();
    internal void Raise(Vector2 position) => Scrolled?.Invoke(position);
}
