using System.Text;

namespace Quorin;

/// <summary>Reads and writes whole files beside the main loop. Paths are taken as they are; requests for the same file may overtake each other.</summary>
public class FileLoadModule : Module
{
    // A half character is a fault of the caller, not something to write down as "?".
    static readonly UTF8Encoding utf8NoBOM = new(false, throwOnInvalidBytes: true);

    Cord? cord;

    /// <summary>Leave it alone until the reply comes.</summary>
    public abstract class ModuleRequestBase : SuccessRequestBase
    {
        /// <summary>What went wrong.</summary>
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

        /// <summary>None: UTF-8. A mark at the start of the file says more than this.</summary>
        public Encoding? Encoding;
        public string? Data;

        internal override void Execute() => Data = File.ReadAllText(Path, Encoding ??= Encoding.UTF8);
    }

    public class WriteTextRequest : ModuleRequestBase
    {
        public string Path = "";

        /// <summary>None: UTF-8 without a mark.</summary>
        public Encoding? Encoding;
        public string Data = "";

        internal override void Execute() => File.WriteAllText(Path, Data, Encoding ??= utf8NoBOM);
    }

    public override void OnRegistered() => cord = Cord.Current;

    [RequestHandler(ChoreScheme.Thread)] void Handler(ReadBytesRequest request) => Run(request);
    [RequestHandler(ChoreScheme.Thread)] void Handler(WriteBytesRequest request) => Run(request);
    [RequestHandler(ChoreScheme.Thread)] void Handler(ReadTextRequest request) => Run(request);
    [RequestHandler(ChoreScheme.Thread)] void Handler(WriteTextRequest request) => Run(request);

    /// <summary>On a worker thread; the reply goes through the queue of the loop that registered the module.</summary>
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
