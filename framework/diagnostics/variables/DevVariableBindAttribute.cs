namespace Quorin;

/// <summary>Shows a developer variable in the debug menu.</summary>
[AttributeUsage(AttributeTargets.Field)]
public class DevVariableBindAttribute : Attribute;
