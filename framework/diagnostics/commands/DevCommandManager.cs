namespace Quorin;

/// <summary>Collects the commands that modules offer to developers.</summary>
public class DevCommandManager
{
    /// <summary>Off: no command is ever collected.</summary>
    public bool IsEnabled { get; set; }
    public bool UseKeyBind { get; set; }
    public bool UseClickBind { get; set; }

    public void Initialize() { }

    public void Cleanup() { }

    public void RegisterMethods(object obj) { }

    public void UnregisterMethods(object obj) { }
}
