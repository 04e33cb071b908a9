namespace Engine;

public class Slider : Selectable
{
    public float Min { get; set; }
    public float Max { get; set; } = 1;
    public float Value { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }
    public bool WholeNumbers { get; set; }
    public RectTransform? Fill { get; set; }
    public RectTransform? Handle { get; set; }
    public event Action<float>? Changed;

    public void SetQuietly(float value) => throw new NotImplementedException();
    internal void Raise(float value) => Changed?.Invoke(value);
}
