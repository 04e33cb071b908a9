namespace Engine;

/// <summary>Limits a component class to one component on each node.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class OnePerNodeAttribute : Attribute;
