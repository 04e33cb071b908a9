namespace Quorin;

public partial class DLCModule
{
    public class LoadRequest : SuccessRequestBase
    {
        public string DLCName = "";
        public string SourceWebPath = "";
        public LoadedDLC? DLC;
    }

    /// <summary>Asks the server's list what a load would fetch; fetches nothing.</summary>
    public class ProbeRequest : SuccessRequestBase
    {
        public string DLCName = "";
        public string SourceWebPath = "";
        public long UpdatedFilesTotalSize;
        public List<DLCMetaFile.ContentFile> UpdatedFiles = [];
        public List<DLCMetaFile.ContentFile> UpToDateFiles = [];
    }

    /// <summary>Nobody handles it.</summary>
    public class RenewRequest : SuccessRequestBase
    {
        public ProbeRequest? ProbeRequest;
        public LoadedDLC? DLC;
    }

    /// <summary>Compares the copy with its own list, one file a frame. It succeeds when there is a list, whatever the files are like.</summary>
    public class VerifyRequest : SuccessRequestBase
    {
        public string DLCName = "";
        public bool CheckHash;
        public List<DLCMetaFile.ContentFile> ValidFiles = [];
        public List<DLCMetaFile.ContentFile> InvalidFiles = [];
    }

    /// <summary>Answered also while the set still loads.</summary>
    public class IsLoadedQuery : QueryBase
    {
        public string DLCName = "";
        public LoadedDLC? DLC;
    }

    /// <summary>The set's name is the filter.</summary>
    public class DownloadProgress : MessageBase
    {
        public LoadedDLC? DLC;

        /// <summary>From 1 on.</summary>
        public int CurrentFileSequence;
        public int TotalFileCount;
        public long DownloadedSize;
        public long TotalSize;
    }

    /// <summary>The set's name is the filter.</summary>
    public class Loaded : MessageBase
    {
        public bool Success;
        public LoadedDLC? DLC;
    }
}
