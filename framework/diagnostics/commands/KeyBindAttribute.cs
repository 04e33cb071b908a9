namespace Quorin;

/// <summary>Runs a developer command without parameters by a key.</summary>
[AttributeUsage(AttributeTargets.Method)]
public class KeyBindAttribute(KeyCode key = default) : Attribute
{
    public KeyCode Key { get; set; } = key;
}
