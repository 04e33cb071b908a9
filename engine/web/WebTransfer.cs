/*
 * Runs one web request on the thread pool and publishes how far it is as immutable snapshots. The
 * owner sets TimeoutSeconds, File and Fields before Start, because the running task reads them
 * without a lock. Run waits for the write queue, Exchange sends the request and reads the headers,
 * and Copy moves the body to memory or to a file. After each step a new WebProgress replaces the
 * old one and the callback runs on a worker thread. A reader should take Progress once, so that
 * the values it compares belong together.
 */
using System.Collections.Frozen;
using System.Net;

namespace Engine;

/// <summary>How far a web request has come.</summary>
internal sealed record WebProgress
{
    public bool IsDone { get; init; }
    public bool IsNetworkError { get; init; }
    public string Error { get; init; } = "";
    public int ResponseCode { get; init; }
    public IReadOnlyDictionary<string, string> Headers { get; init; } = FrozenDictionary<string, string>.Empty;
    public byte[] Bytes { get; init; } = [];
    public long BytesReceived { get; init; }

    /// <summary>The size of the answer in bytes; 0 when the server doesn't tell it.</summary>
    public long Size { get; init; }
}

/// <summary>The part of a web request that runs on other threads.</summary>
internal sealed class WebTransfer(HttpMethod method, string address, Action changed)
{
    static readonly TimeSpan ConnectTime = TimeSpan.FromSeconds(10), SilentTime = TimeSpan.FromSeconds(30);

    // Services on this machine are reached without a proxy, which would look for them on its own machine.
    static readonly HttpClient Client = MakeClient(usesProxy: true), LocalClient = MakeClient(usesProxy: false);

    readonly CancellationTokenSource cancel = new();
    /// <summary>
    /// Only the running task writes this, so copying and replacing it needs no lock.
    /// </summary>
    volatile WebProgress progress = new();

    /// <summary>
    /// A positive value limits the whole request, including the wait for the write queue. With 0
    /// the limit starts again before each read, so a long download may go on while data keeps
    /// coming.
    /// </summary>
    public int TimeoutSeconds { get; set; }
    public string? File { get; set; }
    public IReadOnlyDictionary<string, string>? Fields { get; set; }
    public WebProgress Progress => progress;

    public void Start() => _ = Task.Run(Run);
    /// <summary>
    /// Ends the request like a time limit does: the pending wait throws, and Run reports an error.
    /// </summary>
    public void Cancel() => cancel.Cancel();

    /// <summary>Makes a client without a time limit, as each request has its own.</summary>
    static HttpClient MakeClient(bool usesProxy) => new(new SocketsHttpHandler
    {
        ConnectTimeout = ConnectTime,
        PooledConnectionLifetime = TimeSpan.FromMinutes(5),
        UseCookies = false,
        UseProxy = usesProxy,
    }) { Timeout = Timeout.InfiniteTimeSpan };

    async Task Run()
    {
        try
        {
            cancel.CancelAfter(TimeoutSeconds > 0 ? TimeSpan.FromSeconds(TimeoutSeconds) : SilentTime);
            // After a crash, the other end must not know more than the player's files do.
            while (!WriteQueue.IsEmpty) await Task.Delay(1, cancel.Token);
            await Exchange();
        }
        catch (Exception e)
        {
            var reason = e is OperationCanceledException ? "No answer in time" : e.Message;
            // Keeps the response code, headers and byte count that have arrived before the
            // failure.
            progress = progress with { IsDone = true, IsNetworkError = true, Error = reason };
        }
        changed();
    }

    async Task Exchange()
    {
        if (!Uri.TryCreate(address, UriKind.Absolute, out var uri) || uri.Scheme is not ("http" or "https"))
            throw new IOException($"\"{address}\" is no web address");

        using var message = new HttpRequestMessage(method, uri);
        if (Fields != null) message.Content = new FormUrlEncodedContent(Fields);
        // Returns as soon as the headers are there, so that the size is known early and the body
        // isn't collected in memory first.
        using var answer = await (uri.IsLoopback ? LocalClient : Client).SendAsync(message, HttpCompletionOption.ResponseHeadersRead, cancel.Token);

        var code = (int)answer.StatusCode;
        progress = new() { ResponseCode = code, Headers = HeadersOf(answer), Size = answer.Content.Headers.ContentLength ?? 0 };
        changed();

        await using var body = await answer.Content.ReadAsStreamAsync(cancel.Token);
        // The body of an error answer goes to memory even if a file is wanted, so a 404 page can't
        // replace the file.
        var bytes = File != null && code < 400 ? await ToFile(body, File) : await ToMemory(body);
        progress = progress with { IsDone = true, Bytes = bytes, Error = code < 400 ? "" : $"HTTP {code} {answer.ReasonPhrase}".TrimEnd() };
    }

    async Task<byte[]> ToMemory(Stream body)
    {
        var memory = new MemoryStream();
        await Copy(body, memory);
        return memory.ToArray();
    }

    async Task<byte[]> ToFile(Stream body, string file)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(file))!);
        // Lies in the target's folder, so that the move is a plain rename, and has a unique name,
        // so that two transfers to one file don't mix.
        var beside = $"{file}.{Guid.NewGuid():N}.part";
        try
        {
            await using (var stream = System.IO.File.Create(beside))
            {
                await Copy(body, stream);
                // The data must be on the disk before the rename, or a crash could leave the
                // target with incomplete content.
                stream.Flush(flushToDisk: true);
            }
            cancel.Token.ThrowIfCancellationRequested();
            System.IO.File.Move(beside, file, overwrite: true);
        }
        finally
        {
            // Removes what a failed transfer leaves. After a successful move there is nothing to
            // delete, which raises no error.
            System.IO.File.Delete(beside);
        }
        return [];
    }

    async Task Copy(Stream from, Stream to)
    {
        var buffer = new byte[64 * 1024];
        while (true)
        {
            if (TimeoutSeconds == 0) cancel.CancelAfter(SilentTime);
            var count = await from.ReadAsync(buffer, cancel.Token);
            if (count == 0) return;
            await to.WriteAsync(buffer.AsMemory(0, count), cancel.Token);
            progress = progress with { BytesReceived = progress.BytesReceived + count };
            changed();
        }
    }

    static Dictionary<string, string> HeadersOf(HttpResponseMessage answer)
    {
        var headers = new Dictionary<string, string>(StringComparer.OrdinalIgnoreCase);
        // The library keeps the headers of the content apart from the others, so both sets are
        // joined here.
        foreach (var (name, values) in answer.Headers.Concat(answer.Content.Headers))
            headers[name] = string.Join(", ", values);
        return headers;
    }
}
