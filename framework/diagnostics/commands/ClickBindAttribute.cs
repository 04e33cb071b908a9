namespace Quorin;

/// <summary>Names what a developer command belongs to on the screen.</summary>
[AttributeUsage(AttributeTargets.Method)]
public class ClickBindAttribute(string name) : Attribute
{
    public string Name { get; set; } = name;
}
