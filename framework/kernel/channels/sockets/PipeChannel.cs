namespace Quorin;

/// <summary>A socket channel without heartbeats: it stays open however long it idles, and takes a peer's heartbeat for a broken frame.</summary>
public sealed class PipeChannel : SocketChannel;
