using System.Net.Sockets;

namespace TindralServerEngine;

/// <summary>A socket with a queue of frames to send and a buffer of received bytes.</summary>
public sealed class BufferedTCPStream(Socket soc) : IDisposable
{
    const int FIRST_BUFFER_SIZE = 1024;

    /// <summary>The most bytes that one call receives, even if the server keeps sending.</summary>
    const int MOST_BYTES_AT_ONCE = 256 * 1024;

    /// <summary>The most frames that one call sends, because the system refuses more pieces.</summary>
    const int MOST_RANGES_AT_ONCE = 512;

    /// <summary>With more unsent frames than this, the other end has evidently stopped reading.</summary>
    const int CLOGGED_COUNT = 4096;

    readonly List<ArraySegment<byte>> sendQueue = [];
    byte[] recvBufferArray = new byte[FIRST_BUFFER_SIZE];
    int recvBufferBegin, recvBufferEnd;

    public Socket Socket => soc;
    public bool IsSending => sendQueue.Count > 0;
    public bool IsClogged => sendQueue.Count > CLOGGED_COUNT;

    /// <summary>The bytes that have been received and not consumed yet.</summary>
    public ReadOnlySpan<byte> ReceiveBuffer => recvBufferArray.AsSpan(recvBufferBegin..recvBufferEnd);

    public static bool IsLoss(SocketError result) => result is not (SocketError.Success or SocketError.WouldBlock);

    /// <summary>Adds a frame to the queue without copying it; <see cref="DoSend"/> sends it.</summary>
    public void Send(byte[] frame) => sendQueue.Add(frame);

    public SocketError DoSend()
    {
        if (!IsSending) return SocketError.Success;
        var ranges = sendQueue.Count > MOST_RANGES_AT_ONCE ? sendQueue[..MOST_RANGES_AT_ONCE] : sendQueue;
        var sent = soc.Send(ranges, SocketFlags.None, out var result);
        var whole = 0;
        while (whole < sendQueue.Count && sent >= sendQueue[whole].Count) sent -= sendQueue[whole++].Count;
        sendQueue.RemoveRange(0, whole);
        if (sent > 0) sendQueue[0] = sendQueue[0][sent..];
        return result;
    }

    /// <summary>
    /// Receives what has arrived. Returns <see cref="SocketError.Disconnecting"/> when the other end has closed; the buffer may still hold
    /// its last frames.
    /// </summary>
    public SocketError DoReceive()
    {
        var total = 0;
        do
        {
            if (recvBufferArray.Length - recvBufferEnd < recvBufferArray.Length / 4) ReallocReceiveBuffer();
            var count = soc.Receive(recvBufferArray.AsSpan(recvBufferEnd), SocketFlags.None, out var result);
            if (result != SocketError.Success) return result;
            if (count == 0) return SocketError.Disconnecting;
            recvBufferEnd += count;
            total += count;
        }
        while (recvBufferEnd == recvBufferArray.Length && total < MOST_BYTES_AT_ONCE && !soc.Blocking);
        return SocketError.Success;
    }

    public void ConsumeReceiveBuffer(int size) => recvBufferBegin += size;

    public void Dispose() => soc.Dispose();

    void ReallocReceiveBuffer()
    {
        var kept = ReceiveBuffer;
        if (kept.Length >= recvBufferArray.Length / 2) recvBufferArray = new byte[recvBufferArray.Length * 2];
        kept.CopyTo(recvBufferArray);
        recvBufferBegin = 0;
        recvBufferEnd = kept.Length;
    }
}
