namespace Quorin;

/// <summary>Says that the engine calls a method by its name.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class EngineHandlerAttribute : Attribute;
