using System.Text;

namespace Quorin;

public partial class HttpModule
{
    public class HeadRequest : SuccessRequestBase
    {
        public string WebPath = "";

        /// <summary>The size in bytes; -1 when the server does not say.</summary>
        public long Size;
        public DateTime LastModifiedUtc;
        public int StatusCode;
    }

    public class DownloadRequest : RequestBase
    {
        public string WebPath = "";
        public string LocalPath = "";

        /// <summary>Whether to keep an existing file, unless the one on the server is newer or has another size.</summary>
        public bool LocalAsCache = true;
        public int TimeoutSecond = 60;

        /// <summary>Called with the request, the bytes received so far and the total bytes.</summary>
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

        /// <summary>Whether to use an old copy when the server does not answer.</summary>
        public bool FallbackToCache;

        /// <summary>Called with the request, the bytes received so far and the total bytes.</summary>
        public Action<LoadRequest, long, long>? OnProgress;
        public LoadSource LoadSource;
        public DateTime TimestampUtc;

        /// <summary>The content. It is removed after the reply has been handled.</summary>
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
