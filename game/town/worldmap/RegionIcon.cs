namespace Varnok;

/// <summary>A region on the open world map: its name plate, its lock and the area over its building that takes clicks.</summary>
sealed class RegionIcon
{
    /// <summary>The least distance between a name plate and the window's edge, in canvas units.</summary>
    const float EDGE_MARGIN = 6;

    readonly RectTransform plate;
    readonly Image touchArea;

    public RegionIcon(RegionRow row, Transform parent, bool isCurrent)
    {
        Row = row;
        RectTr = (RectTransform)TemplatePool.Spawn("Town/RegionIcon", parent, row.Id)!.Transform;
        touchArea = RectTr.FindChildByName<Image>("TouchArea")!;
        var image = RectTr.FindChildByName<Image>("Image")!;
        image.Sprite = Resources.Load<Sprite>(isCurrent ? "UI/World/region_name_bg_02" : "UI/World/region_name_bg_01");
        plate = image.RectTr;
        foreach (var name in (string[])["Text", "CurrentText"])
        {
            var label = plate.FindChildByName<Text>(name)!;
            TextExForLocalize.SetLocalizedText(label, row.IconName);
            label.Node.SetActive(name == (isCurrent ? "CurrentText" : "Text"));
        }
        UpdateLock();
        RectTr.SetActive(true);
    }

    public RegionRow Row { get; }
    public RectTransform RectTr { get; }
    public Vector2 TouchMin => new(Row.TouchMinX, Row.TouchMinY);
    public Vector2 TouchMax => new(Row.TouchMaxX, Row.TouchMaxY);

    /// <summary>Returns where a region lies on the picture, as a share of its size from the lower left corner.</summary>
    public static Vector2 SpotOf(RegionRow row) => new(row.IconOffsetX, row.IconOffsetY);

    public void UpdateLock() => RectTr.FindChildByName("lockIcon")!.SetActive(!StoryStorage.CheckRegionUnlocked(Row.Id));

    public void Place(Vector2 position) => RectTr.AnchoredPosition = position;

    /// <summary>Moves the name plate into the window, which may be smaller than the picture.</summary>
    /// <param name="strength">How far to move it, up to 1. Less while the picture is enlarged, so that the plates fly in with it.</param>
    public void KeepInside(Vector2 room, float strength)
    {
        var centre = RectTr.AnchoredPosition + plate.AnchoredPosition;
        var reach = plate.SizeDelta / 2 + new Vector2(EDGE_MARGIN);
        RectTr.AnchoredPosition += (Vector2.Clamp(centre, reach, Vector2.Max(room - reach, reach)) - centre) * strength;
    }

    public void PlaceTouchArea(Vector2 min, Vector2 max)
    {
        touchArea.RectTr.SizeDelta = max - min;
        touchArea.RectTr.AnchoredPosition = (min + max) / 2 - RectTr.AnchoredPosition;
    }

    public void ToggleTouchArea() => touchArea.Color = touchArea.Color.a == 0 ? new Color(1, 0, 0, 0.25f) : new Color(1, 1, 1, 0);
}
