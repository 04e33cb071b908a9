namespace Quorin;

/// <summary>Makes all public fields of a static class developer variables.</summary>
[AttributeUsage(AttributeTargets.Class)]
public class DevVariableGroupAttribute : Attribute;
