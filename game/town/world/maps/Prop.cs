using System.Collections;

namespace Varnok;

/// <summary>Belongs to every picture of a map, and knows which cells it covers and to which map it leads.</summary>
public class Prop : EngineComponent
{
    const float BOUNCE_SCALE_FACTOR = 0.98f, BOUNCE_DOWN_DURATION = 0.1f, BOUNCE_UP_DURATION = 0.15f;

    /// <summary>Whether the editor leaves the prop where it was put, instead of moving it to its cell.</summary>
    public bool OffsetFromPosition;

    /// <summary>Whether characters can walk over the prop.</summary>
    public bool IsMovable;

    /// <summary>The number of cells that the prop covers in both directions, and the front one of these cells.</summary>
    [RunTimeOnly] public PointI Size, Bottom;

    /// <summary>The distance from the lower corner of the front cell, in world units.</summary>
    public Vector2 Offset;

    /// <summary>Decides between props on the same cell: the one with the higher number is drawn in front.</summary>
    public int AncillaryOrder;

    /// <summary>The map of the region to which the prop leads; null if it is no portal.</summary>
    public string? ConnectedMap;
    public TownPortalModule.IndicatorType IndicatorType;

    Chore? bounceChore;
    Vector3 scaleAtRest;

    public bool IsPortal => !string.IsNullOrEmpty(ConnectedMap);

    /// <summary>The record from which the prop was created.</summary>
    internal TownSprite? Source { get; set; }

    /// <summary>Returns all props of a layer, including hidden ones.</summary>
    public static IEnumerable<Prop> AllIn(Transform view) =>
        Enumerable.Range(0, view.ChildCount).Select(i => view.GetChild(i).GetComponent<Prop>()).OfType<Prop>();

    /// <summary>Returns the last part of an id like "region|map|prop"; empty for a shorter one.</summary>
    public static string ParsePropNameFromInteractionId(string interactionId) => interactionId.Split('|') is [_, _, .., var name] ? name : "";

    /// <summary>Returns the interaction that a click on the prop starts, or an empty text. No map means the region's first.</summary>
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
