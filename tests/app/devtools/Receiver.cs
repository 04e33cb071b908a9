/*
 * Gives tests a local HTTP address and collects in Requests what the game posts there. The
 * constructor starts a background loop that serves one connection at a time, so the queue keeps
 * the order in which connections were accepted.
 */
using System.Collections.Concurrent;
using System.Net;
using System.Net.Sockets;

namespace Tessaly.Tests;

/// <summary>A web server that records what it receives: each request's target and then its body, both decoded.</summary>
sealed class Receiver : IDisposable
{
    /// <summary>
    /// Port 0 lets the system choose a free port, so the address can be read only after Start.
    /// </summary>
    readonly TcpListener listener = new(IPAddress.Loopback, 0);

    public Receiver()
    {
        listener.Start();
        Address = $"http://{listener.LocalEndpoint}/secret";
        _ = Task.Run(Serve);
    }

    public string Address { get; }
    public ConcurrentQueue<string> Requests { get; } = new();

    public bool Has(string part) => Requests.Any(request => request.Contains(part));

    public void Dispose() => listener.Dispose();

    async Task Serve()
    {
        while (true)
        {
            using var client = await listener.AcceptTcpClientAsync();
            using var reader = new StreamReader(client.GetStream());
            var head = new List<string>();
            while (await reader.ReadLineAsync() is { Length: > 0 } line) head.Add(line);
            var body = new char[int.Parse(head.Find(line => line.StartsWith("Content-Length:"))?.Split(' ')[1] ?? "0")];
            if (body.Length > 0) await reader.ReadBlockAsync(body);
            // The request is recorded before the answer goes out, so a sender that has its reply
            // can rely on finding it in the queue.
            Requests.Enqueue(WebUtility.UrlDecode(head[0].Split(' ')[1] + new string(body)));
            await client.GetStream().WriteAsync("HTTP/1.1 200 OK\r\nContent-Length: 0\r\nConnection: close\r\n\r\n"u8.ToArray());
        }
    }
}
