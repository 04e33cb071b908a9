namespace Quorin;

/// <summary>Marks a method that the engine calls by its name, although no code seems to use it.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class EngineHandlerAttribute : Attribute;
