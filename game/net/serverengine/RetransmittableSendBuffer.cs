namespace TindralServerEngine;

/// <summary>A game message's whole frame, kept until the other end has acknowledged it.</summary>
public readonly record struct RetransmittableSendBuffer(uint MessageId, byte[] EncodedMessage);

public static class RetransmittableSendBufferExtMethod
{
    /// <summary>An acknowledgement covers its id and all before it.</summary>
    public static void Acknowledge(this Queue<RetransmittableSendBuffer> sent, uint messageId)
    {
        while (sent.TryPeek(out var oldest) && oldest.MessageId <= messageId) sent.Dequeue();
    }
}
