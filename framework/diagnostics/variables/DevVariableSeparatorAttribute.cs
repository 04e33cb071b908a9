namespace Quorin;

/// <summary>Makes viewers draw a line before a developer variable.</summary>
[AttributeUsage(AttributeTargets.Field)]
public class DevVariableSeparatorAttribute : Attribute;
