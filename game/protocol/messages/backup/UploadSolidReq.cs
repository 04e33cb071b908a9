/*
 * Mirrors the download messages with the record in the request half, and adds no reply field of
 * its own, so the answer brings no save data back.
 */
namespace Varnok.Protocol;

/// <summary>Replaces the server's copy of one part of the saves.</summary>
public abstract class UploadSolidReq<T> : SuccessRequestBase where T : DataSolid
{
    /// <summary>
    /// Belongs to the request half because it lacks the Reply attribute.
    /// </summary>
    public T? Solid;
}

[ToServer] public class UploadStorySolidReq : UploadSolidReq<StorySolid>;
[ToServer] public class UploadStoryCharacterSolidReq : UploadSolidReq<StoryCharacterSolid>;
[ToServer] public class UploadStoryPropSolidReq : UploadSolidReq<StoryPropSolid>;
[ToServer] public class UploadCostumeSolidReq : UploadSolidReq<CostumeSolid>;
[ToServer] public class UploadStashSolidReq : UploadSolidReq<StashSolid>;
