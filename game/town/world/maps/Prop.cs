using System.Collections;

namespace Varnok;

/// <summary>On every picture of a map: the cells that it stands on, and where it leads.</summary>
public class Prop : EngineComponent
{
    const float BOUNCE_SCALE_FACTOR = 0.98f, BOUNCE_DOWN_DURATION = 0.1f, BOUNCE_UP_DURATION = 0.15f;

    /// <summary>The editor leaves it where it was put, instead of moving it to its cell.</summary>
    public bool OffsetFromPosition;

    /// <summary>People can walk over it.</summary>
    public bool IsMovable;

    /// <summary>The cells that it covers: how many, and the front one.</summary>
    [RunTimeOnly] public PointI Size, Bottom;

    /// <summary>From the lower corner of its front cell, in world units.</summary>
    public Vector2 Offset;

    /// <summary>Of those on the same cell the higher is drawn in front.</summary>
    public int AncillaryOrder;

    /// <summary>Another map of the region; none for what is no portal.</summary>
    public string? ConnectedMap;
    public TownPortalModule.IndicatorType IndicatorType;

    Chore? bounceChore;
    Vector3 scaleAtRest;

    public bool IsPortal => !string.IsNullOrEmpty(ConnectedMap);

    /// <summary>The record that it was made from.</summary>
    internal TownSprite? Source { get; set; }

    /// <summary>The props of a layer, hidden ones too.</summary>
    public static IEnumerable<Prop> AllIn(Transform view) =>
        Enumerable.Range(0, view.ChildCount).Select(i => view.GetChild(i).GetComponent<Prop>()).OfType<Prop>();

    /// <summary>The last field of "region|map|prop"; empty for a shorter id.</summary>
    public static string ParsePropNameFromInteractionId(string interactionId) => interactionId.Split('|') is [_, _, .., var name] ? name : "";

    /// <summary>The interaction that a click on it starts, or the empty text. No map means the region's first, in the call and in the table.</summary>
    public string FindActivePropInteractionId(string? regionId, string? map)
    {
        if (TownModule.GetRegionMapKey(regionId, map) is not { } place) return "";
        foreach (var row in GameDB.TownInteractionTable.Rows)
            if (row.PropName == Name && row.InteractionType == InteractionType.ActiveProp && TownModule.GetRegionMapKey(row.RegionId, row.Map) == place)
                return row.Id;
        return "";
    }

    public void PlayBounceAnimation()
    {
        if (bounceChore is { IsExecuting: true })
        {
            bounceChore.Cancel();
            Transform.LocalScale = scaleAtRest;
        }
        bounceChore = Chore.Execute(Bounce);
    }

    protected override void OnCleanup() => bounceChore.SafeCancel();

    IEnumerator Bounce()
    {
        scaleAtRest = Transform.LocalScale;
        var pressed = scaleAtRest * BOUNCE_SCALE_FACTOR;
        yield return TweenAnimation.Play(TweenAnimation.Scale(Transform, scaleAtRest, pressed, BOUNCE_DOWN_DURATION, Easing.CircOut));
        yield return TweenAnimation.Play(TweenAnimation.Scale(Transform, pressed, scaleAtRest, BOUNCE_UP_DURATION, Easing.CircIn));
    }
}
