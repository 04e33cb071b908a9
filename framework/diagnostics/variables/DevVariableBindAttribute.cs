namespace Quorin;

/// <summary>Makes the debug menu show a developer variable.</summary>
[AttributeUsage(AttributeTargets.Field)]
public class DevVariableBindAttribute : Attribute;
