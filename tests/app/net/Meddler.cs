using System.Net;
using System.Net.Sockets;
using TindralServerEngine;

namespace Tessaly.Tests;

/// <summary>Stands between the game and its server, and can change each frame on its way to the game.</summary>
sealed class Meddler : IDisposable
{
    readonly TcpListener listener = new(IPAddress.Loopback, 0);
    readonly IPEndPoint server = IPEndPoint.Parse(GameSystem.Config["ServerIp"]!);
    readonly FrameCipher cipher = GameSystem.FindModule<TSEModule>()!.Cipher!;
    volatile Func<byte[], byte[]?> change = frame => frame;

    /// <summary>Replaces the server's address in the configuration, which takes effect with the next login.</summary>
    public Meddler()
    {
        listener.Start();
        GameSystem.Config.Set("ServerIp", listener.LocalEndpoint.ToString()!);
        _ = Task.Run(Accept);
    }

    /// <summary>Gets each frame deciphered and returns the bytes to send instead; null closes the connection.</summary>
    public Func<byte[], byte[]?> Change { get => change; set => change = value; }

    /// <summary>Sets a change for the game's messages only; other frames stay as they are.</summary>
    public void ChangeMessages(Func<SC_GameLogicMessage, SC_GameLogicMessage> rewrite) => Change = frame =>
        frame[3] != (byte)MessageTypeSC.GameLogicMessage ? frame
            : MessageEncoding.ToClient(null, rewrite(MessageEncoding.DecodeMessage<SC_GameLogicMessage>(frame[MessageEncoding.HEADER_SIZE..])));

    public void Dispose() => listener.Dispose();

    // Each task ends with an exception when its socket is closed.
    async Task Accept()
    {
        while (true) _ = Relay(await listener.AcceptTcpClientAsync());
    }

    async Task Relay(TcpClient game)
    {
        using var near = game;
        using var far = new TcpClient { NoDelay = true };
        near.NoDelay = true;
        await far.ConnectAsync(server);
        await Task.WhenAny(near.GetStream().CopyToAsync(far.GetStream()), PassFrames(far.GetStream(), near.GetStream()));
    }

    async Task PassFrames(Stream from, Stream to)
    {
        while (true)
        {
            var frame = new byte[MessageEncoding.HEADER_SIZE];
            await from.ReadExactlyAsync(frame);
            Array.Resize(ref frame, frame.Length + (BitConverter.ToInt32(frame) & MessageEncoding.MAX_PAYLOAD));
            await from.ReadExactlyAsync(frame.AsMemory(MessageEncoding.HEADER_SIZE));
            if (Change(Xor(frame)) is not { } changed) return;
            await to.WriteAsync(Xor(changed));
        }
    }

    byte[] Xor(byte[] frame)
    {
        cipher.StreamSalsa20Xor(frame.AsSpan(Math.Min(frame.Length, MessageEncoding.HEADER_SIZE)));
        return frame;
    }
}
