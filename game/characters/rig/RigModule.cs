namespace Varnok;

/// <summary>Makes the skeletons of all characters and finds their animations.</summary>
public class RigModule : Module
{
    const string RIG_DATA = "Character/RigData";

    /// <summary>The skeletons of all bodies, which are read on other threads while the title appears.</summary>
    readonly EnumDictionary<BodyType, Task<SkeletonData?>> dataAssets = [];

    public override void OnRegistered()
    {
        if (Resources.Load<RigDataAsset>(RIG_DATA) is not { } asset)
        {
            EngineConsole.Error($"There is no {RIG_DATA}");
            return;
        }
        foreach (var item in asset.Items) dataAssets.Add(item.BodyType, item.LoadAhead());
    }

    public override void OnUnregistering() => dataAssets.Clear();

    public bool HasSkeleton(BodyType bodyType) => FindData(bodyType) != null;

    /// <summary>Makes a skeleton; null, with an error in the log, for a type of body that has none.</summary>
    public RigSkeleton? CreateSkeleton(BodyType bodyType, RigSkeletonType skeletonType)
    {
        if (FindData(bodyType) is not { } data)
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

    public SkeletonClip? FindAnimation(BodyType bodyType, string animationName) => FindData(bodyType)?.FindClip(animationName);

    SkeletonData? FindData(BodyType bodyType) => dataAssets.TryGetValue(bodyType, out var reading) ? reading.GetAwaiter().GetResult() : null;
}
