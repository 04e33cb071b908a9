/*
 * Each part of the saves gets its own closed message class, because the layout is worked out from
 * the message's type and T decides which record it contains.
 */
namespace Varnok.Protocol;

/// <summary>Fetches the server's copy of one part of the saves.</summary>
public abstract class DownloadSolidReq<T> : SuccessRequestBase where T : DataSolid
{
    /// <summary>
    /// Travels only in the reply half, so a request that is being sent carries no save data.
    /// </summary>
    [Reply] public T? Solid;
}

[ToServer] public class DownloadStorySolidReq : DownloadSolidReq<StorySolid>;
[ToServer] public class DownloadStoryCharacterSolidReq : DownloadSolidReq<StoryCharacterSolid>;
[ToServer] public class DownloadStoryPropSolidReq : DownloadSolidReq<StoryPropSolid>;
[ToServer] public class DownloadCostumeSolidReq : DownloadSolidReq<CostumeSolid>;
[ToServer] public class DownloadStashSolidReq : DownloadSolidReq<StashSolid>;
