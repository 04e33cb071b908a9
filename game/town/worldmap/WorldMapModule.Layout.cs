using System.Collections;

namespace Varnok;

// The part of the module that places the picture, the icons and the mark of the player. The picture lies in the world and is fitted to the
// camera; the rest is on the canvas.
public partial class WorldMapModule
{
    const float MAX_WORLD_MAP_SCALE_FACTOR = 2.5f, ZOOM_OUT_CAMERA_SIZE = 80;
    const float REGION_INDICATOR_OFFSET_Y = 70, REGION_INDICATOR_TRNASFER_DURATION = 1.4f;

    readonly List<RegionIcon> regionIcons = [];
    RectTransform? regionIndicator;

    /// <summary>The region where the map shows the player. During a journey, it changes a little later than the town's.</summary>
    RegionRow currentRegion = null!;

    /// <summary>How many times the screen's size the picture has, and how far the current region is moved to the middle (0 to 1).</summary>
    float worldMapScaleFactor = 1, worldMapOffsetFactor;
    (int Width, int Height, float Scale) laidOutFor;

    Vector2 PictureSize => picture.Bounds.Size.AsVector2();

    /// <summary>Returns the icon of a region on the open map; null when it has none.</summary>
    public RectTransform? GetRegionIcon(string regionId) => regionIcons.Find(icon => icon.Row.Id == regionId)?.RectTr;

    void RegisterRegionIcons()
    {
        ReleaseRegionIcons();
        currentRegion = GameDB.RegionTable.Find(townModule.CurrentRegionId)!;
        var parent = regionIconsCanvasGroup.Transform;
        foreach (var row in GameDB.RegionTable.Rows)
            if (IsRegistrableRegion(row.Id))
                regionIcons.Add(new RegionIcon(row, parent, isCurrent: row == currentRegion));
        regionIndicator = (RectTransform)TemplatePool.Spawn("Town/RegionIndicator", parent)!.Transform;
        regionIndicator.SetActive(true);
        SetIndicatorBobbing(true);
    }

    void ReleaseRegionIcons()
    {
        foreach (var icon in regionIcons) TemplatePool.Despawn(icon.RectTr);
        regionIcons.Clear();
        Smart.Cleanup(ref regionIndicator);
    }

    /// <summary>
    /// Flies the camera from the room up to the view of the whole town, or back. At the room's end of the way, the picture is enlarged
    /// around the current region.
    /// </summary>
    IEnumerator ZoomCamera(bool isOpening)
    {
        var near = originalCameraPosition;
        var far = isOpening ? CalcTargetCameraPosition() : camera.Transform.LocalPosition;
        // The pictures fade by their colours. With materials of their own, each prop would cost a draw call from then on.
        var room = ((SceneNode[])[floorView, underPropView, propView]).SelectMany(PicturesOf).ToList();
        var ground = room.Find(prop => prop.Node.ActiveInHierarchy);
        for (var time = TimeTracker.Create(SHOW_AND_HIDE_DURATION); ; )
        {
            // Opening and closing take the same path: 0 is in the room, 1 is above the town.
            var t = time.IntervalRate01;
            var way = isOpening ? t : 1 - t;
            worldMapOffsetFactor = 1 - Easing.QuadOut(way);
            worldMapScaleFactor = float.Lerp(1, MAX_WORLD_MAP_SCALE_FACTOR, worldMapOffsetFactor);
            foreach (var prop in room) prop.Color = prop.Color with { a = worldMapOffsetFactor };
            // The ground fades faster, so that it is gone before its edges can be seen.
            if (ground != null) ground.Color = ground.Color with { a = MathF.Pow(worldMapOffsetFactor, 4) };
            var height = Easing.QuadIn(way);
            ChangeCameraSetting(float.Lerp(originalCameraSize, ZOOM_OUT_CAMERA_SIZE, height), Vector3.Lerp(near, far, height));
            if (time.IsIntervalOver) yield break;
            yield return WaitFor.Update();
        }
    }

    static List<SpriteRenderer> PicturesOf(SceneNode layer)
    {
        var pictures = new List<SpriteRenderer>();
        layer.GetComponentsInChildren(pictures, inactiveToo: true);
        return pictures;
    }

    /// <summary>Returns the place above the town from which the room, at the world's origin, is seen on its region's spot.</summary>
    Vector3 CalcTargetCameraPosition() =>
        new(-(RegionIcon.SpotOf(currentRegion) - new Vector2(0.5f)) * PictureSize * CoveringScale(ZOOM_OUT_CAMERA_SIZE), camera.Transform.LocalPosition.Z);

    void ChangeCameraSetting(float size, Vector3 position)
    {
        camera.OrthographicSize = size;
        camera.Transform.LocalPosition = position;
        LayOut();
    }

    void LayOut()
    {
        laidOutFor = (Screen.Width, Screen.Height, townCanvas.ScaleFactor);
        FitToScreen();
        var room = new Vector2(Screen.Width, Screen.Height) / townCanvas.ScaleFactor;
        foreach (var icon in regionIcons)
        {
            icon.Place(CalcIconScreenPosition(RegionIcon.SpotOf(icon.Row)));
            icon.KeepInside(room, strength: 1 - worldMapOffsetFactor);
            icon.PlaceTouchArea(CalcIconScreenPosition(icon.TouchMin), CalcIconScreenPosition(icon.TouchMax));
        }
        regionIndicator!.AnchoredPosition = IndicatorPlace(currentRegion);
    }

    void FitToScreen()
    {
        var scale = CoveringScale(camera.OrthographicSize) * worldMapScaleFactor;
        var place = worldMapRenderer.Transform;
        place.LocalScale = new(scale, scale, 1);
        var centre = camera.Transform.LocalPosition.AsVector2() - worldMapOffsetFactor * CalcIconWorldOffset(RegionIcon.SpotOf(currentRegion));
        place.LocalPosition = new(centre, 0);
    }

    /// <summary>Returns the scale at which the picture just covers the view.</summary>
    float CoveringScale(float cameraSize) => 2 * cameraSize * Math.Max(1 / PictureSize.Y, (float)Screen.Width / Screen.Height / PictureSize.X);

    Vector2 CalcIconWorldOffset(Vector2 spot) => (spot - new Vector2(0.5f)) * PictureSize * worldMapRenderer.Transform.LocalScale.X;

    /// <summary>Converts a spot on the picture, given as shares of its size, to canvas units from the lower left.</summary>
    Vector2 CalcIconScreenPosition(Vector2 spot) =>
        camera.WorldToScreen(worldMapRenderer.Transform.Position + new Vector3(CalcIconWorldOffset(spot), 0)).AsVector2() / townCanvas.ScaleFactor;

    Vector2 IndicatorPlace(RegionRow region) => CalcIconScreenPosition(RegionIcon.SpotOf(region)) + new Vector2(0, REGION_INDICATOR_OFFSET_Y);

    IEnumerator TransferHereMarkAnimation(RegionRow region)
    {
        var from = regionIndicator!.AnchoredPosition;
        var to = IndicatorPlace(region);
        if (GetRegionIcon(region.Id) == null || Vector2.Distance(from, to) < 0.01f) yield break;
        SetIndicatorBobbing(false);
        yield return TweenAnimation.Slide(regionIndicator, from, to, REGION_INDICATOR_TRNASFER_DURATION, Easing.BackOut);
    }

    void SetIndicatorBobbing(bool value) => regionIndicator!.FindChildByName<Drift>("Mark")!.Enabled = value;
}
