namespace Varnok;

/// <summary>Makes the skeletons of all characters and finds their animations.</summary>
public class RigModule : Module
{
    const string RIG_DATA = "Character/RigData";

    readonly EnumDictionary<BodyType, SkeletonData> dataAssets = [];

    public override void OnRegistered()
    {
        if (Resources.Load<RigDataAsset>(RIG_DATA) is not { } asset)
        {
            EngineConsole.Error($"There is no {RIG_DATA}");
            return;
        }
        foreach (var item in asset.Items)
            if (item.Load() is { } data)
                dataAssets.Add(item.BodyType, data);
    }

    public override void OnUnregistering() => dataAssets.Clear();

    public bool HasSkeleton(BodyType bodyType) => dataAssets.ContainsKey(bodyType);

    /// <summary>Makes a skeleton; null, with an error in the log, for a type of body that has none.</summary>
    public RigSkeleton? CreateSkeleton(BodyType bodyType, RigSkeletonType skeletonType)
    {
        if (!dataAssets.TryGetValue(bodyType, out var data))
        {
            EngineConsole.Error($"'{bodyType}' DataAsset not found! (Check Resources/Character/RigData.asset)");
            return null;
        }
        RigSkeleton skeleton = skeletonType switch
        {
            RigSkeletonType.Animation => new RigSkeletonAnimation(),
            RigSkeletonType.Graphic => new RigSkeletonGraphic(),
            _ => throw new ArgumentOutOfRangeException(nameof(skeletonType), skeletonType, "No such kind of skeleton")
        };
        skeleton.Setup(data);
        return skeleton;
    }

    public SkeletonClip? FindAnimation(BodyType bodyType, string animationName) =>
        dataAssets.TryGetValue(bodyType, out var data) ? data.FindClip(animationName) : null;
}
