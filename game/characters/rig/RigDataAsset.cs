namespace Varnok;

/// <summary>Lists the files from which the skeleton of each type of body is loaded; it is the resource "Character/RigData".</summary>
public class RigDataAsset : DataAsset
{
    public List<RigDataAssetItem> Items = [];
}

public class RigDataAssetItem
{
    const string CLIP_FOLDER = "Character/Clips/";

    public BodyType BodyType;
    public string Skeleton = "";

    /// <summary>The names of the clip files; similar bodies share them.</summary>
    public List<string> Clips = [];

    /// <summary>Loads the skeleton on another thread; the result is null when it can't be read.</summary>
    public Task<SkeletonData?> LoadAhead() => SkeletonFile.LoadAhead(Skeleton, Clips.Select(clip => CLIP_FOLDER + clip));
}
