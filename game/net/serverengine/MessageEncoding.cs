using System.Buffers.Binary;

namespace TindralServerEngine;

public interface ISerializable
{
    void Serialize(BinaryWriterForCpp writer);
}

public interface IDeserializable<TSelf> where TSelf : IDeserializable<TSelf>
{
    static abstract TSelf Deserialize(BinaryReaderForCpp reader);
}

public interface IHasTypeId<out T> where T : Enum
{
    T GetTypeId();
}

/// <summary>
/// Writes and reads frames, which are the same in both directions: three bytes with the payload's length, one with the type, then the
/// payload. Only the payload is enciphered, and only when there is a cipher.
/// </summary>
public static class MessageEncoding
{
    public const int HEADER_SIZE = 4;
    public const int MAX_PAYLOAD = 0xFFFFFF;

    public static byte[] EncodeMessage<TType, T>(FrameCipher? cipher, T message) where TType : Enum where T : ISerializable, IHasTypeId<TType>
    {
        using var stream = new MemoryStream();
        using var writer = new BinaryWriterForCpp(stream);
        writer.WriteUInt32(uint.MaxValue);
        message.Serialize(writer);
        var length = stream.Length - HEADER_SIZE;
        var type = Convert.ToInt32(message.GetTypeId());
        if (length > MAX_PAYLOAD) throw new InvalidOperationException("메시지 사이즈가 너무 큽니다");
        if ((uint)type > byte.MaxValue) throw new InvalidOperationException("메시지 타입이 너무 큽니다");

        var frame = stream.ToArray();
        BinaryPrimitives.WriteInt32LittleEndian(frame, (int)length | type << 24);
        cipher?.StreamSalsa20Xor(frame.AsSpan(HEADER_SIZE));
        return frame;
    }

    public static byte[] ToServer<T>(FrameCipher? cipher, T message) where T : ISerializable, IHasTypeId<MessageTypeCS> =>
        EncodeMessage<MessageTypeCS, T>(cipher, message);

    public static byte[] ToClient<T>(FrameCipher? cipher, T message) where T : ISerializable, IHasTypeId<MessageTypeSC> =>
        EncodeMessage<MessageTypeSC, T>(cipher, message);

    /// <summary>Reads a message, ignoring extra bytes at the end. Throws an <see cref="IOException"/> if it is invalid.</summary>
    public static T DecodeMessage<T>(byte[] payload) where T : IDeserializable<T>
    {
        using var reader = new BinaryReaderForCpp(new MemoryStream(payload));
        return T.Deserialize(reader);
    }

    /// <summary>Returns the payload length of the next frame; 0 until its header has arrived.</summary>
    public static int NextLength(BufferedTCPStream stream) =>
        stream.ReceiveBuffer.Length < HEADER_SIZE ? 0 : BinaryPrimitives.ReadInt32LittleEndian(stream.ReceiveBuffer) & MAX_PAYLOAD;

    /// <summary>Takes the oldest complete frame out of the stream. The type isn't checked and can be any byte.</summary>
    public static bool TryGetNextMessage(FrameCipher? cipher, BufferedTCPStream stream, out byte type, out byte[] payload)
    {
        type = 0;
        payload = [];
        var length = NextLength(stream);
        if (stream.ReceiveBuffer.Length < HEADER_SIZE + length) return false;
        type = stream.ReceiveBuffer[HEADER_SIZE - 1];
        payload = stream.ReceiveBuffer.Slice(HEADER_SIZE, length).ToArray();
        cipher?.StreamSalsa20Xor(payload);
        stream.ConsumeReceiveBuffer(HEADER_SIZE + length);
        return true;
    }
}
