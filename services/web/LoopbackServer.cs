using System.Net;
using System.Net.Sockets;
using System.Text;

namespace Services;

/// <summary>A web server on a free port, for this machine alone. It answers GET and HEAD, one request for each connection.</summary>
public sealed class LoopbackServer : IDisposable
{
    const int LONGEST_HEAD = 8192;
    static readonly TimeSpan PATIENCE = TimeSpan.FromSeconds(30);

    readonly TcpListener listener = new(IPAddress.Loopback, 0);
    readonly CancellationTokenSource stop = new();
    readonly Func<string, string, WebAnswer?> answer;

    /// <param name="answer">Answers a method and a decoded path without its query, on any thread; null is 404.</param>
    public LoopbackServer(Func<string, string, WebAnswer?> answer)
    {
        this.answer = answer;
        listener.Start();
        Address = $"http://{listener.LocalEndpoint}";
        _ = Task.Run(Accept);
    }

    /// <summary>The server's address, without a slash at its end.</summary>
    public string Address { get; }

    public void Dispose()
    {
        stop.Cancel();
        listener.Dispose();
    }

    async Task Accept()
    {
        while (!stop.IsCancellationRequested)
            await Quietly(async () =>
            {
                var client = await listener.AcceptTcpClientAsync(stop.Token);
                _ = Quietly(() => Serve(client));
            });
    }

    async Task Serve(TcpClient client)
    {
        using var owned = client;
        using var limit = CancellationTokenSource.CreateLinkedTokenSource(stop.Token);
        limit.CancelAfter(PATIENCE);
        var stream = client.GetStream();
        var request = (await ReadRequestLine(stream, limit.Token)).Split(' ');
        var found = request is [("GET" or "HEAD") and var method, var target, _] ? answer(method, Uri.UnescapeDataString(target.Split('?')[0])) : null;
        var head = found == null
            ? "404 Not Found\r\nContent-Length: 0"
            : $"200 OK\r\nContent-Length: {found.Body.Length}\r\nLast-Modified: {found.LastModifiedUtc:R}";
        await stream.WriteAsync(Encoding.ASCII.GetBytes($"HTTP/1.1 {head}\r\nConnection: close\r\n\r\n"), limit.Token);
        if (found == null || request[0] == "HEAD") return;
        await stream.WriteAsync(found.Body.AsMemory(0, found.BreaksOffAfter ?? found.Body.Length), limit.Token);
        if (found.Stalls) await Task.Delay(Timeout.Infinite, limit.Token);
    }

    /// <summary>Reads the whole head, as closing with unread bytes would reset the connection. Empty when it doesn't end.</summary>
    static async Task<string> ReadRequestLine(Stream stream, CancellationToken limit)
    {
        var head = new byte[LONGEST_HEAD];
        for (var length = 0; length < head.Length;)
        {
            var count = await stream.ReadAsync(head.AsMemory(length), limit);
            if (count == 0) break;
            length += count;
            if (head.AsSpan(0, length).IndexOf("\r\n\r\n"u8) >= 0) return Encoding.ASCII.GetString(head, 0, Array.IndexOf(head, (byte)'\r'));
        }
        return "";
    }

    static async Task Quietly(Func<Task> work)
    {
        try
        {
            await work();
        }
        catch (Exception gone) when (gone is IOException or SocketException or OperationCanceledException or ObjectDisposedException or InvalidOperationException)
        {
            // The peer has left or the server is being stopped, so there is nobody to tell.
        }
    }
}
