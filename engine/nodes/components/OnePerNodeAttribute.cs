namespace Engine;

/// <summary>A node carries at most one component of this class.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class OnePerNodeAttribute : Attribute;
