namespace Quorin;

/// <summary>Marks a static class whose fields are developer variables.</summary>
[AttributeUsage(AttributeTargets.Class)]
public class DevVariableGroupAttribute : Attribute;
