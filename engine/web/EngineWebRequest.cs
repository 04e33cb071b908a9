using System.Net;
using System.Text;

namespace Engine;

/// <summary>A web request that runs in the background. Its members change only between frames.</summary>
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

    /// <summary>The most seconds for the whole request; 0 gives up after 10 s without a connection or 30 s without data.</summary>
    public int TimeoutSeconds { get => transfer.TimeoutSeconds; set => transfer.TimeoutSeconds = value; }
    public bool IsDone => seen.IsDone;
    public bool IsNetworkError => seen.IsNetworkError;

    /// <summary>Whether the server answered with an error, which is a code from 400 on.</summary>
    public bool IsHttpError => seen.ResponseCode >= 400;
    public int ResponseCode => seen.ResponseCode;
    public string Error => seen.Error;

    /// <summary>The answer's content, unless it went to a file.</summary>
    public byte[] Bytes => seen.Bytes;
    public string Text => Encoding.UTF8.GetString(Bytes);
    public long BytesReceived => seen.BytesReceived;

    /// <summary>The received part of the answer, from 0 to 1. Stays 0 until the end when the server doesn't tell the size.</summary>
    public float Progress => seen.IsDone ? 1 : seen.Size > 0 ? Math.Min(1, (float)((double)seen.BytesReceived / seen.Size)) : 0;

    internal override bool IsOver => IsDone;

    public static EngineWebRequest Get(string url) => new(HttpMethod.Get, url);

    /// <summary>Loads into a file. The file appears, or is replaced, only when everything has come and the answer is no error.</summary>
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

    /// <summary>Breaks off the request if it is still running.</summary>
    public void Dispose()
    {
        transfer.Cancel();
        if (!seen.IsDone) seen = seen with { IsDone = true, IsNetworkError = true, Error = "Broken off" };
        pace?.Dispose();
    }

    // Called on the request's thread. One action on the main thread takes over all changes up to then.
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
