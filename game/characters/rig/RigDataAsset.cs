namespace Varnok;

/// <summary>Which files make the skeleton of each body: the resource "Character/RigData".</summary>
public class RigDataAsset : DataAsset
{
    public List<RigDataAssetItem> Items = [];
}

public class RigDataAssetItem
{
    const string CLIP_FOLDER = "Character/Clips/";

    public BodyType BodyType;
    public string Skeleton = "";

    /// <summary>Bodies of one build name the same ones.</summary>
    public List<string> Clips = [];

    /// <summary>None when the skeleton cannot be read.</summary>
    public SkeletonData? Load() => SkeletonFile.Load(Skeleton, Clips.Select(clip => CLIP_FOLDER + clip));
}
