namespace TindralServerEngine;

/// <summary>The complete frame of a game message, kept until the other end has acknowledged it.</summary>
public readonly record struct RetransmittableSendBuffer(uint MessageId, byte[] EncodedMessage);

public static class RetransmittableSendBufferExtMethod
{
    /// <summary>Removes the message with this ID and all earlier ones.</summary>
    public static void Acknowledge(this Queue<RetransmittableSendBuffer> sent, uint messageId)
    {
        while (sent.TryPeek(out var oldest) && oldest.MessageId <= messageId) sent.Dequeue();
    }
}
