using System.Text;

namespace Quorin;

public partial class HttpModule
{
    public class HeadRequest : SuccessRequestBase
    {
        public string WebPath = "";

        /// <summary>-1 when the server does not tell.</summary>
        public long Size;
        public DateTime LastModifiedUtc;
        public int StatusCode;
    }

    public class DownloadRequest : RequestBase
    {
        public string WebPath = "";
        public string LocalPath = "";

        /// <summary>A file that is there is only fetched anew when the server's is newer or of another size.</summary>
        public bool LocalAsCache = true;
        public int TimeoutSecond = 60;

        /// <summary>The request, the bytes so far, the bytes in all.</summary>
        public Action<DownloadRequest, long, long>? OnProgress;
        public LoadSource LoadSource;
        public long Size;

        public bool Success => LoadSource != LoadSource.None;
        public bool FromCache => LoadSource is LoadSource.LatestCache or LoadSource.OfflineCache;
    }

    public class LoadRequest : RequestBase
    {
        public string WebPath = "";
        public string LocalCachePath = "";
        public bool WriteCache = true;

        /// <summary>Takes an old copy when the server does not answer.</summary>
        public bool FallbackToCache;

        /// <summary>The request, the bytes so far, the bytes in all.</summary>
        public Action<LoadRequest, long, long>? OnProgress;
        public LoadSource LoadSource;
        public DateTime TimestampUtc;

        /// <summary>Only there while the reply is delivered.</summary>
        public byte[]? Data;

        public bool Success => LoadSource != LoadSource.None;
        public bool FromCache => LoadSource is LoadSource.LatestCache or LoadSource.OfflineCache;
        public string UTF8StringData => Encoding.UTF8.GetString(Data ?? []);
        public string ASCIIStringData => Encoding.ASCII.GetString(Data ?? []);
    }

    public class DownloadProgress : MessageBase
    {
        public string WebPath = "";
        public long DownloadedSize;
        public long TotalSize;
    }
}
