namespace Quorin;

/// <summary>Runs a developer command when a key is pressed. The command must not have parameters.</summary>
[AttributeUsage(AttributeTargets.Method)]
public class KeyBindAttribute(KeyCode key = default) : Attribute
{
    public KeyCode Key { get; set; } = key;
}
