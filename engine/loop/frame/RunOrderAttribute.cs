namespace Engine;

/// <summary>Place of a component class in every pass; lower runs first.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class RunOrderAttribute(int order) : Attribute
{
    public int Order => order;
}
