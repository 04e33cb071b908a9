namespace Engine;

/// <summary>One transfer in the background. Its members change only between frames.</summary>
public sealed class EngineWebRequest : EngineWait, IDisposable
{
    EngineWebRequest(string address) => Address = address;

    public string Address { get; }

    /// <summary>0: gives up after 10 s without a connection or 30 s without a byte.</summary>
    public int TimeoutSeconds { get; set; }
    public bool IsDone => throw new NotImplementedException();
    public bool IsNetworkError => throw new NotImplementedException();

    /// <summary>Answered with 400 or more.</summary>
    public bool IsHttpError => throw new NotImplementedException();
    public int ResponseCode => throw new NotImplementedException();
    public string Error => throw new NotImplementedException();
    public byte[] Bytes => throw new NotImplementedException();
    public string Text => throw new NotImplementedException();
    public long BytesReceived => throw new NotImplementedException();
    public float Progress => throw new NotImplementedException();

    internal override bool IsOver => IsDone;

    public static EngineWebRequest Get(string url) => new(url);
    public static EngineWebRequest GetToFile(string url, string path) => throw new NotImplementedException();
    public static EngineWebRequest Head(string url) => throw new NotImplementedException();
    public static EngineWebRequest PostForm(string url, IReadOnlyDictionary<string, string> fields) => throw new NotImplementedException();

    public void Send() => throw new NotImplementedException();
    public string? GetHeader(string name) => throw new NotImplementedException();

    /// <summary>Breaks off a running transfer.</summary>
    public void Dispose() => throw new NotImplementedException();
}
