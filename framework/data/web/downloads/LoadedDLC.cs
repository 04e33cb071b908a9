namespace Quorin;

/// <summary>A set of downloadable content that somebody has asked for.</summary>
public class LoadedDLC(DLCDef def, string sourceWebPath)
{
    public enum LoadState
    {
        Failed,
        Loading,

        /// <summary>Complete, but the server did not say whether there is something newer.</summary>
        Loaded,
        LoadedUpToDate,
    }

    public DLCDef Def { get; } = def;
    public DLCMetaFile Meta { get; } = new(def);
    public LoadState State { get; internal set; } = LoadState.Loading;
    public string SourceWebPath { get; } = sourceWebPath;
    public long TotalSize { get; internal set; }

    public bool IsLoaded => State is LoadState.Loaded or LoadState.LoadedUpToDate;
    public bool IsUpToDate => State == LoadState.LoadedUpToDate;
}
