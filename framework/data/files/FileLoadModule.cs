using System.Text;

namespace Quorin;

/// <summary>Reads and writes whole files on other threads. Requests for the same file may overtake each other.</summary>
public class FileLoadModule : Module
{
    // Throws for half a surrogate pair instead of writing "?", because that is a mistake of the caller.
    static readonly UTF8Encoding utf8NoBOM = new(false, throwOnInvalidBytes: true);

    Cord? cord;

    /// <summary>A request that another thread works on. Don't touch it until the reply comes.</summary>
    public abstract class ModuleRequestBase : SuccessRequestBase
    {
        /// <summary>The exception with which the request failed; null when it succeeded.</summary>
        public Exception? Exception;

        internal abstract void Execute();
    }

    public class ReadBytesRequest : ModuleRequestBase
    {
        public string Path = "";
        public byte[]? Data;

        internal override void Execute() => Data = File.ReadAllBytes(Path);
    }

    public class WriteBytesRequest : ModuleRequestBase
    {
        public string Path = "";
        public byte[] Data = [];

        internal override void Execute() => File.WriteAllBytes(Path, Data);
    }

    public class ReadTextRequest : ModuleRequestBase
    {
        public string Path = "";

        /// <summary>Null means UTF-8. A byte order mark at the start of the file takes precedence.</summary>
        public Encoding? Encoding;
        public string? Data;

        internal override void Execute() => Data = File.ReadAllText(Path, Encoding ??= Encoding.UTF8);
    }

    public class WriteTextRequest : ModuleRequestBase
    {
        public string Path = "";

        /// <summary>Null means UTF-8 without a byte order mark.</summary>
        public Encoding? Encoding;
        public string Data = "";

        internal override void Execute() => File.WriteAllText(Path, Data, Encoding ??= utf8NoBOM);
    }

    public override void OnRegistered() => cord = Cord.Current;

    [RequestHandler(ChoreScheme.Thread)] void Handler(ReadBytesRequest request) => Run(request);
    [RequestHandler(ChoreScheme.Thread)] void Handler(WriteBytesRequest request) => Run(request);
    [RequestHandler(ChoreScheme.Thread)] void Handler(ReadTextRequest request) => Run(request);
    [RequestHandler(ChoreScheme.Thread)] void Handler(WriteTextRequest request) => Run(request);

    /// <summary>Runs on a worker thread, and replies through the queue of the loop that registered the module.</summary>
    void Run(ModuleRequestBase request)
    {
        try
        {
            request.Execute();
        }
        catch (Exception e)
        {
            request.Exception = e;
        }
        request.Success = request.Exception == null;
        cord.GetQueue().EnqueueReply(request);
    }
}
