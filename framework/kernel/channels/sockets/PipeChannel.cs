namespace Quorin;

/// <summary>A socket channel without heartbeats: it stays open however long it is idle, and treats a heartbeat as invalid data.</summary>
public sealed class PipeChannel : SocketChannel;
