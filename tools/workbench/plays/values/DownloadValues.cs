namespace Workbench;

static class DownloadValues
{
    /// <summary>How far the download of bundles is; "none" in a game that downloads nothing.</summary>
    [PlayValue("download")]
    static LoadedDLC.LoadState? Download() => GameSystem.FindModule<DLCModule>()?.DLCs.Values.FirstOrDefault()?.State;
}
