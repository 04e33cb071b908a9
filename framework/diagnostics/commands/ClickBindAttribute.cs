namespace Quorin;

/// <summary>Names the thing on the screen to which a developer command belongs.</summary>
[AttributeUsage(AttributeTargets.Method)]
public class ClickBindAttribute(string name) : Attribute
{
    public string Name { get; set; } = name;
}
