namespace Quorin;

/// <summary>Marks a handler of a state machine. The dispatcher leaves such methods alone.</summary>
[AttributeUsage(AttributeTargets.Method)]
public class FSMAttribute : Attribute;
