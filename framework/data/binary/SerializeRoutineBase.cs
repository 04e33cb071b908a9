namespace Quorin;

/// <summary>Base of classes with functions that write and read messages.</summary>
public class SerializeRoutineBase : ITagSerializeRoutine;
