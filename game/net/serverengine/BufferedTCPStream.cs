using System.Net.Sockets;

namespace TindralServerEngine;

/// <summary>A socket with a queue of frames to send and a buffer of what has arrived.</summary>
public sealed class BufferedTCPStream(Socket soc) : IDisposable
{
    const int FIRST_BUFFER_SIZE = 1024;

    /// <summary>A peer that floods the socket gets no more than this out of one call.</summary>
    const int MOST_BYTES_AT_ONCE = 256 * 1024;

    /// <summary>The system refuses a send of very many pieces.</summary>
    const int MOST_RANGES_AT_ONCE = 512;

    /// <summary>So many frames pile up only before a peer that does not read.</summary>
    const int CLOGGED_COUNT = 4096;

    readonly List<ArraySegment<byte>> sendQueue = [];
    byte[] recvBufferArray = new byte[FIRST_BUFFER_SIZE];
    int recvBufferBegin, recvBufferEnd;

    public Socket Socket => soc;
    public bool IsSending => sendQueue.Count > 0;
    public bool IsClogged => sendQueue.Count > CLOGGED_COUNT;

    /// <summary>What has arrived and is not consumed yet.</summary>
    public ReadOnlySpan<byte> ReceiveBuffer => recvBufferArray.AsSpan(recvBufferBegin..recvBufferEnd);

    public static bool IsLoss(SocketError result) => result is not (SocketError.Success or SocketError.WouldBlock);

    /// <summary>Only queues the frame, without copying it.</summary>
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

    /// <summary>A peer that has closed gives <see cref="SocketError.Disconnecting"/>; its last frames may still lie in the buffer.</summary>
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
