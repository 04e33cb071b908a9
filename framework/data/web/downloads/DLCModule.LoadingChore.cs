/*
 * Brings the local copy of one content set in line with its server. Start first has FetchListFile
 * settle which list of files counts and records its origin in listFileSource, then runs
 * DownloadContents if the copy is incomplete, and finally derives the set's state from both. The
 * steps report failure through what they leave behind, namely the list's origin and the mark file
 * on disk, not through return values. End hands the chore back to the module, which answers the
 * waiting requests.
 */
using System.Collections;
using System.Text;

namespace Quorin;

public partial class DLCModule
{
    /// <summary>
    /// Loads one set. The program may be killed at any time, so the order matters: the mark of a complete copy is deleted before a new list
    /// is stored, and written again only when every file has matched that list.
    /// </summary>
    sealed class LoadingChore(LoadedDLC dlc, Action<LoadingChore> finished) : ChoreBase
    {
        /// <summary>
        /// A file gets one second for every 10240 bytes, but at least 60 seconds.
        /// </summary>
        const int LEAST_TIMEOUT_SECONDS = 60, LEAST_BYTES_A_SECOND = 10240;

        /// <summary>
        /// One instance is changed and sent again for each report, so a receiver that keeps it will
        /// see its values move on.
        /// </summary>
        readonly DownloadProgress progressMsg = new() { DLC = dlc };
        /// <summary>
        /// Set by Take, or raised to LatestCache once the server confirms the stored list. If
        /// neither happens it keeps its default.
        /// </summary>
        LoadSource listFileSource;
        /// <summary>
        /// Counts only files whose size and hash have matched; the bytes of the current file are
        /// added in TellProgress.
        /// </summary>
        long downloadedFileSize;

        public LoadedDLC DLC => dlc;
        public List<LoadRequest> Requests { get; } = [];

        string MarkFile => EnginePath.PlatformCombine(dlc.Def.Path, DOWNLOADED_FILENAME);
        string TimestampFile => EnginePath.PlatformCombine(dlc.Def.Path, LIST_TIMESTAMP_FILENAME);
        /// <summary>
        /// Looks at the disk anew on each call. Sizes are enough here because the mark is written
        /// only after all hashes have matched.
        /// </summary>
        bool IsComplete => File.Exists(MarkFile) && dlc.Meta.Files.TrueForAll(file => file.HasItsSize);

        protected override IEnumerator Start()
        {
            yield return FetchListFile();
            dlc.TotalSize = dlc.Meta.Files.Sum(file => file.Size);
            // The "or" belongs to the pattern, so all the conditions apply to both sources. With
            // OfflineCache nothing is downloaded, as the server has not confirmed a list.
            if (listFileSource is LoadSource.Web or LoadSource.LatestCache && !IsComplete && WebCache.TryDelete(MarkFile))
                yield return DownloadContents();
            // A download that broke off has left no mark, so IsComplete is false and the set
            // counts as failed.
            dlc.State = listFileSource == LoadSource.None || !IsComplete ? LoadedDLC.LoadState.Failed
                : listFileSource == LoadSource.OfflineCache ? LoadedDLC.LoadState.Loaded
                : LoadedDLC.LoadState.LoadedUpToDate;
        }

        protected override void End(Chore chore) => finished(this);

        /// <summary>Gets the list of files. An invalid one is treated like a server that does not answer: the copy stays usable.</summary>
        IEnumerator FetchListFile()
        {
            var address = EnginePath.WebCombine(dlc.SourceWebPath, DLCMetaFile.FILENAME);
            if (File.Exists(TimestampFile) && DLCMetaFile.FromLocal(dlc.Def) is { Files.Count: > 0 } cached)
            {
                // Taken before the server is asked, so that the stored list remains in force if
                // the request fails.
                Take(cached, LoadSource.OfflineCache);
                var head = new HttpModule.HeadRequest { WebPath = address };
                yield return WaitFor.Reply(head);
                if (!head.Success) yield break;
                // Both size and time must match; otherwise the whole list is loaded below.
                if (head.Size == new FileInfo(cached.Path).Length && head.LastModifiedUtc == ReadTimestamp())
                {
                    listFileSource = LoadSource.LatestCache;
                    yield break;
                }
            }

            var load = new HttpModule.LoadRequest { WebPath = address };
            yield return WaitFor.Reply(load);
            // Parsing comes before Store, so an invalid list can neither replace the stored one
            // nor delete the mark.
            if (load.Success && DLCMetaFile.FromContent(dlc.Def, load.UTF8StringData) is { Files.Count: > 0 } fetched && Store(load))
                Take(fetched, LoadSource.Web);
        }

        void Take(DLCMetaFile list, LoadSource source)
        {
            dlc.Meta.Files.CopyFrom(list.Files);
            listFileSource = source;
        }

        /// <summary>
        /// Reads back the first line that Store wrote. For a UTC time of T ticks that is T + 2^62,
        /// and the mask restores T. A missing file or a value beyond DateTime's range gives zero
        /// ticks instead of an exception, so the stored list does not pass as current.
        /// </summary>
        DateTime ReadTimestamp()
        {
            var firstLine = Encoding.UTF8.GetString(WebCache.TryRead(TimestampFile) ?? []).Split('\n')[0];
            // Remove the two highest bits, which tell the kind of time.
            var ticks = StringConv.ToLong(firstLine, 0) & (1L << 62) - 1;
            return new(ticks <= DateTime.MaxValue.Ticks ? ticks : 0, DateTimeKind.Utc);
        }

        /// <summary>
        /// Writes the server's raw bytes because the next head request compares the file's length
        /// with the server's size. The timestamp goes last: if the program dies before it, the new
        /// list is not paired with its own time.
        /// </summary>
        bool Store(HttpModule.LoadRequest list)
        {
            var time = list.TimestampUtc;
            return WebCache.TryDelete(MarkFile)
                && WebCache.TryWrite(dlc.Meta.Path, list.Data!)
                && WebCache.TryWrite(TimestampFile, Encoding.UTF8.GetBytes($"{time.ToBinary()}\nUTC: {time}\nLocal: {time.ToLocalTime()}"));
        }

        IEnumerator DownloadContents()
        {
            progressMsg.TotalFileCount = dlc.Meta.Files.Count;
            progressMsg.TotalSize = dlc.TotalSize;
            WebCache.Try(dlc.Meta.DeleteOthers);
            foreach (var file in dlc.Meta.Files)
            {
                progressMsg.CurrentFileSequence++;
                TellProgress(ofThisFile: 0);
                // 1,048,576 bytes allow 102 seconds, while 102,400 bytes would give 10 and are
                // raised to 60. The upper limit keeps the cast within an int, even when multiplied
                // by 1000.
                var download = new HttpModule.DownloadRequest
                {
                    LocalPath = file.FullPath,
                    WebPath = EnginePath.WebCombine(dlc.SourceWebPath, file.Path),
                    TimeoutSecond = (int)Math.Clamp(file.Size / LEAST_BYTES_A_SECOND, LEAST_TIMEOUT_SECONDS, int.MaxValue / 1000),
                    OnProgress = (_, bytes, _) => TellProgress(bytes),
                };
                yield return WaitFor.Reply(download);
                if (!download.Success)
                {
                    EngineConsole.Error("LoadingChore.DownloadContents(): Connection Failed: " + file.FullPath);
                    yield break;
                }

                var sum = new WaitForFileHash(file.FullPath);
                yield return sum;
                if (FindMismatch(file, download.Size, sum.Hash) is { } mismatch)
                {
                    EngineConsole.Error("LoadingChore.DownloadContents(): " + mismatch);
                    // A file of the right size but with a wrong hash would otherwise pass a
                    // VerifyRequest that does not check hashes.
                    WebCache.TryDelete(file.FullPath);
                    yield break;
                }
                IOSDeviceEx.SetNoBackupFlag(file.FullPath);
                // With files of 300 and 200 bytes, the second starts at 300, and 50 bytes into it
                // the progress is 350.
                downloadedFileSize += file.Size;
            }
            WebCache.TryWrite(MarkFile, "Done."u8.ToArray());
        }

        /// <summary>
        /// A null hash, from a file that can't be read, counts as a mismatch. Case is ignored, so a
        /// list may use small hexadecimal digits.
        /// </summary>
        static string? FindMismatch(DLCMetaFile.ContentFile file, long size, string? hash) =>
            size != file.Size ? $"Size Mismatch: {file.FullPath} / {size} / {file.Size}"
            : !file.Hash.Equals(hash, StringComparison.OrdinalIgnoreCase) ? $"Hash Mismatch: {file.FullPath} / {hash} / {file.Hash}"
            : null;

        void TellProgress(long ofThisFile)
        {
            progressMsg.DownloadedSize = downloadedFileSize + ofThisFile;
            progressMsg.Dispatch(dlc.Def.Name);
        }
    }
}
