namespace Engine;

/// <summary>Keeps a public member out of templates, copies and curves, as it belongs to a run or stands for another one.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class RunTimeOnlyAttribute : Attribute;
