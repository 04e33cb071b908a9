namespace Quorin;

/// <summary>Carried by classes that know how to write and read messages.</summary>
public interface ITagSerializeRoutine;

/// <summary>Carried by the one class that lists the messages of the game server.</summary>
public interface ITagProtocol;
