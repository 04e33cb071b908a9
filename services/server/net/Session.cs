using System.Security.Cryptography;
using System.Text;
using TindralServerEngine;

namespace Services;

/// <summary>The server's end of a session. It outlives its socket, and keeps each message until the client has acknowledged it.</summary>
sealed class Session(long id, FrameCipher cipher)
{
    readonly Queue<RetransmittableSendBuffer> unacknowledged = [];
    uint lastSentId;

    public long Id => id;
    public string Secret { get; } = RandomNumberGenerator.GetHexString(64);
    public Caller Caller { get; } = new();
    public bool IsLoggedIn => Caller.UserId != 0;
    public uint LastReceivedId { get; set; }

    /// <summary>The socket that serves the session; null while the session waits for its client to come back.</summary>
    public Peer? Peer
    {
        get;
        set
        {
            field = value;
            PeerChangedAt = Environment.TickCount64;
        }
    }

    public long PeerChangedAt { get; private set; }

    public bool HasSecret(string secret) => CryptographicOperations.FixedTimeEquals(Encoding.UTF8.GetBytes(secret), Encoding.UTF8.GetBytes(Secret));

    public bool Exceeds(ServerLimits limits) =>
        unacknowledged.Count > limits.UnacknowledgedCount || unacknowledged.Sum(sent => (long)sent.EncodedMessage.Length) > limits.UnacknowledgedBytes;

    /// <summary>Gives the session a new socket, with a greeting and all messages that may have been lost; closes the old one.</summary>
    public void Attach(Peer peer, byte[] greeting)
    {
        Peer?.Close();
        Peer = peer;
        peer.Session = this;
        peer.Stream.Send(greeting);
        foreach (var sent in unacknowledged) peer.Stream.Send(sent.EncodedMessage);
    }

    public void Send(byte[] payload)
    {
        var frame = MessageEncoding.ToClient(cipher, new SC_GameLogicMessage(++lastSentId, payload));
        unacknowledged.Enqueue(new(lastSentId, frame));
        Peer?.Stream.Send(frame);
    }

    public void Acknowledge(uint messageId) => unacknowledged.Acknowledge(messageId);
}
