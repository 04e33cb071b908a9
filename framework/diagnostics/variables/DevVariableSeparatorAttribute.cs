namespace Quorin;

/// <summary>Viewers draw a line before this developer variable.</summary>
[AttributeUsage(AttributeTargets.Field)]
public class DevVariableSeparatorAttribute : Attribute;
