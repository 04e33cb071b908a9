/*
 * Speaks the server's protocol over a real socket, so that tests can also break its rules. Open
 * exchanges the greeting and keeps the session, LogIn adds an account, and Ask sends a request,
 * waits for the reply and acknowledges it. Below them, Post numbers a request, Send encrypts a
 * message and SendBytes writes whatever it is given. All reading goes through TryNext, which tells
 * a closed connection from a server that stays silent.
 */
using System.Net;
using System.Net.Sockets;
using TindralServerEngine;

namespace Services.Tests;

/// <summary>A client that sends exactly what a test tells it to, by frames or by bytes.</summary>
sealed class RawClient : IDisposable
{
    readonly BufferedTCPStream stream;
    readonly FrameCipher cipher;

    public RawClient(IPEndPoint server, FrameCipher cipher)
    {
        // The timeouts turn a server that hangs into a failed test instead of one that doesn't
        // end.
        var socket = new Socket(server.AddressFamily, SocketType.Stream, ProtocolType.Tcp) { NoDelay = true, ReceiveTimeout = 20_000, SendTimeout = 20_000 };
        socket.Connect(server);
        stream = new(socket);
        this.cipher = cipher;
    }

    public static VarnokProtocol Protocol { get; } = new();

    /// <summary>
    /// Set by Open; a second client needs it to repair the session.
    /// </summary>
    public SC_LoginOK Session { get; private set; }
    /// <summary>
    /// Can be set back, to send an id a second time.
    /// </summary>
    public uint LastSentId { get; set; }

    public static CS_Login Greeting(string? version = null) =>
        new(CS_Login.TRANSPORT_VERSION, Protocol.GameName, new() { [TSEProtocol.CLIENT_PROTOCOL_VERSION_KEY] = version ?? Protocol.Version });

    /// <summary>
    /// Writes the type's id and then the body, and marks the given object itself as a request.
    /// </summary>
    public static byte[] PayloadOf(RequestBase request) => Samples.Bytes(writer =>
    {
        request.FlagKind = DispatchKind.Request;
        writer.Write(Protocol.ToId(request.GetType()));
        VarnokSerializeRoutine.SerializeReq(writer, request);
    });

    /// <summary>Sends bytes; false once the server has closed the connection.</summary>
    public bool SendBytes(ReadOnlySpan<byte> bytes) => stream.Socket.Send(bytes, SocketFlags.None, out _) == bytes.Length;

    public bool Send<T>(T message) where T : ISerializable, IHasTypeId<MessageTypeCS> => SendBytes(MessageEncoding.ToServer(cipher, message));

    /// <summary>
    /// The first request has id 1. The number goes up even if sending fails.
    /// </summary>
    public bool Post(RequestBase request) => Send(new CS_GameLogicMessage(++LastSentId, PayloadOf(request)));

    public RawClient Open()
    {
        Send(Greeting());
        Session = Next<SC_LoginOK>();
        // The server's second message after the greeting must be read here, or the first Ask would
        // take it for its reply.
        Assert.Equal(TSEProtocol.LoginCompletedBytes, Next<SC_GameLogicMessage>().Payload);
        return this;
    }

    public RawClient LogIn(string key)
    {
        // The tests of sessions search the log for "token-", so the token must keep this
        // beginning.
        Assert.True(Open().Ask(new LoginReq { LoginKey = key, QoToken = "token-" + key }).Success);
        return this;
    }

    public T Ask<T>(T request) where T : RequestBase
    {
        Post(request);
        // Takes the next message of the game, whichever request it answers. After a Post, its
        // reply must be read first.
        var reply = Next<SC_GameLogicMessage>();
        Send(new CS_Ack(reply.MessageId));
        // Skips the type's id before the body. The result is a new object; the request that was
        // passed in isn't filled.
        return VarnokSerializeRoutine.DeserializeRep<T>(Samples.Reader(reply.Payload[sizeof(int)..]));
    }

    /// <summary>Waits for the next frame of this type, and skips all others.</summary>
    public T Next<T>() where T : struct, IDeserializable<T>, IHasTypeId<MessageTypeSC>
    {
        while (TryNext(out var type, out var payload))
            if (type == default(T).GetTypeId())
                return MessageEncoding.DecodeMessage<T>(payload);
        throw new InvalidOperationException($"The server hung up before a {typeof(T).Name}.");
    }

    /// <summary>Reads until the server closes the connection, and fails if it doesn't.</summary>
    public void ExpectEnd()
    {
        while (TryNext(out _, out _)) { }
    }

    /// <summary>Sends nothing more, but still receives.</summary>
    public void Finish()
    {
        // The server may have closed the connection already, and then the error of Shutdown
        // doesn't matter.
        if (stream.Socket.Connected) Record.Exception(() => stream.Socket.Shutdown(SocketShutdown.Send));
    }

    public void Dispose() => stream.Dispose();

    /// <summary>
    /// Returns false when the connection has ended, and fails the test when the server is silent
    /// until the timeout.
    /// </summary>
    bool TryNext(out MessageTypeSC type, out byte[] payload)
    {
        byte number;
        var result = SocketError.Success;
        while (!MessageEncoding.TryGetNextMessage(cipher, stream, out number, out payload) && result == SocketError.Success) result = stream.DoReceive();
        Assert.False(result is SocketError.TimedOut or SocketError.WouldBlock, "The server neither answers nor hangs up.");
        type = (MessageTypeSC)number;
        return type != MessageTypeSC.BEGIN_;
    }
}
