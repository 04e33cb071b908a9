namespace Quorin;

public partial class DLCModule
{
    public class LoadRequest : SuccessRequestBase
    {
        public string DLCName = "";
        public string SourceWebPath = "";
        public LoadedDLC? DLC;
    }

    /// <summary>Asks the server which files a load would download, but downloads none.</summary>
    public class ProbeRequest : SuccessRequestBase
    {
        public string DLCName = "";
        public string SourceWebPath = "";
        public long UpdatedFilesTotalSize;
        public List<DLCMetaFile.ContentFile> UpdatedFiles = [];
        public List<DLCMetaFile.ContentFile> UpToDateFiles = [];
    }

    /// <summary>Not in use: nothing handles this request.</summary>
    public class RenewRequest : SuccessRequestBase
    {
        public ProbeRequest? ProbeRequest;
        public LoadedDLC? DLC;
    }

    /// <summary>Compares the copy with its list, one file per frame. Success only means that there is a list; files may be bad.</summary>
    public class VerifyRequest : SuccessRequestBase
    {
        public string DLCName = "";
        public bool CheckHash;
        public List<DLCMetaFile.ContentFile> ValidFiles = [];
        public List<DLCMetaFile.ContentFile> InvalidFiles = [];
    }

    /// <summary>Finds a set that is loaded, or still loading.</summary>
    public class IsLoadedQuery : QueryBase
    {
        public string DLCName = "";
        public LoadedDLC? DLC;
    }

    /// <summary>Reports the progress of a load, with the set's name as filter.</summary>
    public class DownloadProgress : MessageBase
    {
        public LoadedDLC? DLC;

        /// <summary>The number of the current file; the first one is 1.</summary>
        public int CurrentFileSequence;
        public int TotalFileCount;
        public long DownloadedSize;
        public long TotalSize;
    }

    /// <summary>Sent when a load has ended, with the set's name as filter.</summary>
    public class Loaded : MessageBase
    {
        public bool Success;
        public LoadedDLC? DLC;
    }
}
