namespace Quorin;

/// <summary>Marks classes with functions that write and read messages.</summary>
public interface ITagSerializeRoutine;

/// <summary>Marks the class that lists the messages of the game server.</summary>
public interface ITagProtocol;
