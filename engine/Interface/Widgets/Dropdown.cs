namespace Engine;

public sealed class DropdownOption
{
    public string Text { get; set; } = "";
    public Sprite? Sprite { get; set; }
}

public class Dropdown : Selectable
{
    public List<DropdownOption> Options { get; set; } = [];
    public int Value { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }
    public Text? Label { get; set; }

    /// <summary>Shown while it is open; its first child is copied for each option.</summary>
    public RectTransform? List { get; set; }
    public event Action<int>? Changed;

    public void SetQuietly(int value) => throw new NotImplementedException();
    internal void Raise(int value) => Changed?.Invoke(value);
}
