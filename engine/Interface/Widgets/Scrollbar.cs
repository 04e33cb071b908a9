namespace Engine;

public class Scrollbar : Selectable
{
    /// <summary>0 to 1.</summary>
    public float Value { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }

    /// <summary>Part of the whole that shows.</summary>
    public float Size { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }
    public RectTransform? Handle { get; set; }
    public bool Vertical { get; set; }
    public event Action<float>? Changed;

    public void SetQuietly(float value) => throw new NotImplementedException();
    internal void Raise(float value) => Changed?.Invoke(value);
}
