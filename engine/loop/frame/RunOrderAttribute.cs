namespace Engine;

/// <summary>Sets when a component class is called within each pass; lower numbers come first, and the default is 0.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class RunOrderAttribute(int order) : Attribute
{
    public int Order => order;
}
