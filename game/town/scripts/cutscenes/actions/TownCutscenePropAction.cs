using System.Collections;

namespace Varnok;

/// <summary>Changes props for good: they drop in with dust and a sparkle, or rise and fade. This is never skipped.</summary>
public class TownCutscenePropAction() : TownCutsceneAction(ActionType.Prop)
{
    const float PROP_ALPHA_DURATION = 0.3f, PROP_POSITION_DURATION = 0.5f, PROP_SIMPLE_DURATION = 0.8f;
    const float PROP_HIDE_ALPHA = 0.75f, PROP_RISE_HEIGHT = 0.3f;
    const int PROP_EFFECT_POINT_GAP = 2;
    const float PROP_DUST_EFFECT_DURATION = 0.75f, PROP_DUST_EFFECT_DELAY = 0.2f, PROP_DUST_EFFECT_SCALE = 0.7f, PROP_DUST_EFFECT_ANGLE = 180;
    const float PROP_SHINING_EFFECT_DURATION = 1, PROP_SHINING_EFFECT_DELAY = 0.2f, PROP_SHINING_EFFECT_SCALE = 0.7f;
    const int PROP_SHINING_EFFECT_ORDER = 1000;

    public List<PropChangeData> PropChangeDataList = [];

    /// <summary>Whether props only fade, without sound and effects.</summary>
    public bool UseSimpleAnimation;

    /// <summary>Returns the cells for effects: every other one along the two front edges, and the last of each edge.</summary>
    public static List<PointI> GetEffectPoints(PointI bottom, PointI size)
    {
        return [.. Along(size.x).Select(x => bottom + new PointI(x, 0)).Union(Along(size.y).Select(y => bottom + new PointI(0, y)))];

        static IEnumerable<int> Along(int length) => Enumerable.Range(0, Math.Max(length, 0)).Where(i => i % PROP_EFFECT_POINT_GAP == 0 || i == length - 1);
    }

    public override IEnumerator DoAction(bool instantApply)
    {
        if (GameSystem.FindModule<TownModule>() is not { } town || Grid is not { } grid) yield break;
        yield return WaitDelay();
        yield return UntilEnded(PropChangeDataList.ConvertAll(change => Launch(DoPropChange(change, town, grid))));
        grid.UpdateMovableState();
    }

    public override TownCutsceneAction Clone()
    {
        var copy = (TownCutscenePropAction)base.Clone();
        copy.PropChangeDataList = PropChangeDataList.ConvertAll(change => change.Clone());
        return copy;
    }

    internal override void Members(SavedMembers file)
    {
        var changes = file.Writer == null ? PropChangeDataList : PropChangeDataList.FindAll(change => !string.IsNullOrEmpty(change.PropName));
        file.Records("PropChangeDataList", changes, isRequired: true, members: (members, ref change) =>
        {
            members.EnumName("ViewType", ref change.ViewType);
            members.Required("PropName", ref change.PropName);
            members.Required("IsActive", ref change.IsActive);
            members.Required("Delay", ref change.Delay);
        });
        TimingMembers(file);
        file.Value("UseSimpleAnimation", ref UseSimpleAnimation);
    }

    static TweenAnimation.Data Fade(Prop prop, float from, float to, float duration) => new()
    {
        AnimType = TweenAnimation.AnimationType.Alpha,
        SpriteRenderer = prop.GetComponent<SpriteRenderer>(),
        AlphaFrom = from,
        AlphaTo = to,
        Duration = duration,
    };

    static TweenAnimation.Data Shift(Prop prop, float height, Func<float, float> easing) => new()
    {
        AnimType = TweenAnimation.AnimationType.Position,
        Tr = prop.Transform,
        PositionFrom = prop.Transform.LocalPosition,
        PositionTo = prop.Transform.LocalPosition + Vector3.UnitY * height,
        Duration = PROP_POSITION_DURATION,
        EasingFunc = easing,
    };

    static IEnumerator PropDustEffect(Prop prop)
    {
        var behind = prop.GetComponent<SortingGroup>()!.SortingOrder - 1;
        var places = EffectPlaces(prop);
        yield return WaitFor.GameSeconds(PROP_DUST_EFFECT_DELAY);
        foreach (var place in places)
            FXPlayer.PlayOneShot(
                "FX/Template/Fx_house_furniture_change_smoke_01", place, PROP_DUST_EFFECT_DURATION, PROP_DUST_EFFECT_ANGLE, PROP_DUST_EFFECT_SCALE, "2DRoot")
                ?.SetSortingOrder(behind);
    }

    static IEnumerator PropShiningEffect(Prop prop)
    {
        var places = EffectPlaces(prop);
        yield return WaitFor.GameSeconds(PROP_SHINING_EFFECT_DELAY);
        foreach (var place in places)
            FXPlayer.PlayOneShot("FX/Template/Fx_house_furniture_change_01", place, PROP_SHINING_EFFECT_DURATION, angle: 0, PROP_SHINING_EFFECT_SCALE, "2DRoot")
                ?.SetSortingOrder(PROP_SHINING_EFFECT_ORDER);
    }

    static List<Vector3> EffectPlaces(Prop prop) => GetEffectPoints(prop.Bottom, prop.Size).ConvertAll(GridMap.TransCellCenterToWorldCoord);

    IEnumerator DoPropChange(PropChangeData change, TownModule town, GridMap grid)
    {
        if (town.FindObjectFromScene(change.ViewType, change.PropName)?.GetComponent<Prop>() is not { } prop) yield break;
        if (change.Delay > 0) yield return WaitFor.GameSeconds(change.Delay);
        if (change.IsActive) grid.AddSpriteGridInfo(change.ViewType, prop);
        else grid.RemoveSpriteGridInfo(change.ViewType, prop);
        grid.UpdateSortingOrder(propAndCharacterOnly: false);

        // However the movement ends, the prop must not be left hanging in the air.
        var rest = prop.Transform.LocalPosition;
        var movement = Chore.Create(change.IsActive ? PlayShowProp(prop) : PlayHideProp(prop));
        movement.OnFinished += _ =>
        {
            if (!prop) return;
            prop.Transform.LocalPosition = rest;
            prop.GetComponent<SpriteRenderer>()!.Color = Color.White;
            prop.Node.SetActive(change.IsActive);
            town.AddOrUpdatePropChangeHistory(change);
        };
        yield return UntilEnded(Launch(movement));
    }

    IEnumerator PlayShowProp(Prop prop)
    {
        prop.Node.SetActive(true);
        if (UseSimpleAnimation)
        {
            yield return Tween(Fade(prop, from: 0, to: 1, PROP_SIMPLE_DURATION));
            yield break;
        }
        SoundModule.PlaySound("TownPropChange_comp");
        prop.Transform.LocalPosition += Vector3.UnitY * PROP_RISE_HEIGHT;
        yield return Tween(Fade(prop, from: 0, PROP_HIDE_ALPHA, PROP_ALPHA_DURATION));
        Chore.Execute(PropDustEffect, prop);
        yield return Tween(Shift(prop, -PROP_RISE_HEIGHT, Easing.QuartOut), Fade(prop, PROP_HIDE_ALPHA, to: 1, PROP_POSITION_DURATION));
        Chore.Execute(PropShiningEffect, prop);
    }

    IEnumerator PlayHideProp(Prop prop)
    {
        if (UseSimpleAnimation)
        {
            yield return Tween(Fade(prop, from: 1, to: 0, PROP_SIMPLE_DURATION));
            yield break;
        }
        yield return Tween(Shift(prop, PROP_RISE_HEIGHT, Easing.QuartIn), Fade(prop, from: 1, PROP_HIDE_ALPHA, PROP_POSITION_DURATION));
        yield return Tween(Fade(prop, PROP_HIDE_ALPHA, to: 0, PROP_ALPHA_DURATION));
    }
}
