using System.Net;
using System.Text;

namespace Engine;

/// <summary>One transfer in the background. Its members change only between frames.</summary>
public sealed class EngineWebRequest : EngineWait, IDisposable
{
    readonly WebTransfer transfer;
    IDisposable? pace;
    int publishing;
    WebProgress seen = new();

    EngineWebRequest(HttpMethod method, string address)
    {
        Address = address;
        transfer = new(method, address, Changed);
    }

    public string Address { get; }

    /// <summary>0: gives up after 10 s without a connection or 30 s without a byte.</summary>
    public int TimeoutSeconds { get => transfer.TimeoutSeconds; set => transfer.TimeoutSeconds = value; }
    public bool IsDone => seen.IsDone;
    public bool IsNetworkError => seen.IsNetworkError;

    /// <summary>Answered with 400 or more.</summary>
    public bool IsHttpError => seen.ResponseCode >= 400;
    public int ResponseCode => seen.ResponseCode;
    public string Error => seen.Error;

    /// <summary>What came, when it did not go to a file.</summary>
    public byte[] Bytes => seen.Bytes;
    public string Text => Encoding.UTF8.GetString(Bytes);
    public long BytesReceived => seen.BytesReceived;

    /// <summary>0 to 1; stays 0 until the end when the server does not tell the size.</summary>
    public float Progress => seen.IsDone ? 1 : seen.Size > 0 ? Math.Min(1, (float)((double)seen.BytesReceived / seen.Size)) : 0;

    internal override bool IsOver => IsDone;

    public static EngineWebRequest Get(string url) => new(HttpMethod.Get, url);

    /// <summary>The file appears, or is replaced, only when everything came and the answer was good.</summary>
    public static EngineWebRequest GetToFile(string url, string path) => new(HttpMethod.Get, url) { transfer = { File = path } };
    public static EngineWebRequest Head(string url) => new(HttpMethod.Head, url);
    public static EngineWebRequest PostForm(string url, IReadOnlyDictionary<string, string> fields) => new(HttpMethod.Post, url) { transfer = { Fields = fields } };

    public void Send()
    {
        if (pace != null || IsDone) throw new InvalidOperationException($"{Address} has already been sent.");
        pace = Time.RealPace();
        transfer.Start();
    }

    public string? GetHeader(string name) => seen.Headers.GetValueOrDefault(name);

    /// <summary>Breaks off a running transfer.</summary>
    public void Dispose()
    {
        transfer.Cancel();
        if (!seen.IsDone) seen = seen with { IsDone = true, IsNetworkError = true, Error = "Broken off" };
        pace?.Dispose();
    }

    // Called on the thread of the transfer; one visit to the main thread takes over all that came until then.
    void Changed()
    {
        if (Interlocked.Exchange(ref publishing, 1) == 0) Application.Post(Publish);
    }

    void Publish()
    {
        Interlocked.Exchange(ref publishing, 0);
        if (seen.IsDone) return;
        seen = transfer.Progress;
        if (seen.IsDone) pace?.Dispose();
    }
}
