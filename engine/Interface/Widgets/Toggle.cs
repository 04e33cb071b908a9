namespace Engine;

/// <summary>On or off, alone or as one of a group.</summary>
public class Toggle : Selectable
{
    public bool IsOn { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }
    public ToggleGroup? Group { get; set; }

    /// <summary>Shows while it is on.</summary>
    public Graphic? Mark { get; set; }
    public event Action<bool>? Changed;

    public void SetQuietly(bool on) => throw new NotImplementedException();
    internal void Raise(bool on) => Changed?.Invoke(on);
}

/// <summary>Lets at most one of its toggles be on.</summary>
public sealed class ToggleGroup : UIComponent
{
    public bool AllowNone { get; set; }
}
