namespace Quorin;

/// <summary>A base for classes with routines that write and read messages.</summary>
public class SerializeRoutineBase : ITagSerializeRoutine;
