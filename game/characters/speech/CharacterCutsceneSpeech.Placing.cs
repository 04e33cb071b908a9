namespace Varnok;

/// <summary>How large a bubble is and where it stands, in canvas units.</summary>
public partial class CharacterCutsceneSpeech
{
    const float BUBBLE_MIN_WIDTH = 250, BUBBLE_MAX_WIDTH = 600, BUBBLE_WIDTH_INCREMENT_FACTOR = 50;
    const float BUBBLE_MIN_HEIGHT = 150, BUBBLE_MAX_HEIGHT = 450, BUBBLE_HEIGHT_INCREMENT_FACTOR = 25;
    const float BUBBLE_MARGIN_X = 25, BUBBLE_MARGIN_Y = 35, BUBBLE_TIP_MARGIN_Y = 38;
    const float NAME_TAG_MIN_WIDTH = 120, NAME_TAG_WIDTH_INCREMENT_FACTOR = 10;

    /// <summary>How far the name tag stands out above the bubble.</summary>
    const float NAME_TAG_OVERHANG = 22;

    /// <summary>A bubble sinks past other people's heads in these steps, until its tip is at the speaker's feet.</summary>
    const float SINK_STEP = 10, TIP_BELOW_TOP = 37;
    static readonly string[] headBones = ["neck", "head", "hairbang-front"];

    /// <summary>From the speaker's root.</summary>
    Vector2 bubbleOffset;

    /// <summary>The side of the bubble on which its tip, and so the speaker, is.</summary>
    public enum TipType { L, R }

    Vector2 ScreenSize => new Vector2(Screen.Width, Screen.Height) / townCanvas.ScaleFactor;

    /// <summary>Keeps the bubble beside its speaker.</summary>
    public void UpdateBubble()
    {
        if (activeBubble && activeBubble!.Node.ActiveInHierarchy) UpdateBubbleImpl();
    }

    /// <summary>Gives the way from the tips to the bubble's centre.</summary>
    static Vector2 ResizeBubble(RectTransform bubble, Text text)
    {
        bubble.SizeDelta = new(BUBBLE_MIN_WIDTH, BUBBLE_MIN_HEIGHT);
        while (bubble.SizeDelta.X < BUBBLE_MAX_WIDTH && text.RectTr.Rect.width < text.PreferredWidth)
            bubble.SizeDelta += new Vector2(BUBBLE_WIDTH_INCREMENT_FACTOR, 0);
        while (bubble.SizeDelta.Y < BUBBLE_MAX_HEIGHT && text.RectTr.Rect.height < text.PreferredHeight)
            bubble.SizeDelta += new Vector2(0, BUBBLE_HEIGHT_INCREMENT_FACTOR);

        var tipHeight = (bubble.SizeDelta.Y - BUBBLE_MIN_HEIGHT) / 2 + BUBBLE_TIP_MARGIN_Y;
        foreach (var side in Enum.GetValues<TipType>())
        {
            var tip = TipOf(bubble, side);
            tip.AnchoredPosition = tip.AnchoredPosition with { Y = tipHeight };
        }
        return new(0, -tipHeight);
    }

    static void ResizeNameTag(RectTransform bubble, Text name)
    {
        var tag = (RectTransform)name.Transform.Parent!;
        tag.SizeDelta = tag.SizeDelta with { X = NAME_TAG_MIN_WIDTH };
        while (tag.SizeDelta.X < bubble.SizeDelta.X && name.RectTr.Rect.width < name.PreferredWidth)
            tag.SizeDelta += new Vector2(NAME_TAG_WIDTH_INCREMENT_FACTOR, 0);
    }

    void CalcBubbleOffset(Vector2 tipOffset)
    {
        bubbleOffset = CanvasPoint(character!, "mouth") - CanvasPoint(character!, "root") + tipOffset;
        UpdateBubbleImpl();
        CorrectBubbleOffset();
    }

    /// <summary>Beside the speaker, towards the middle of the screen.</summary>
    void UpdateBubbleImpl()
    {
        if (character == null) return;
        var bubble = activeBubble!;
        var root = CanvasPoint(character, "root") - ScreenSize / 2;
        var tip = root.X < 0 ? TipType.L : TipType.R;
        var away = CalcBubbleMargin(BUBBLE_MARGIN_X) + bubble.SizeDelta.X / 2;
        var centre = root + bubbleOffset + new Vector2(tip == TipType.L ? away : -away, -CalcBubbleMargin(BUBBLE_MARGIN_Y));

        // It grows out of the upper corner on the speaker's side.
        bubble.Pivot = new(tip == TipType.L ? 0 : 1, 1);
        bubble.AnchoredPosition = centre + (bubble.Pivot - new Vector2(0.5f)) * bubble.SizeDelta;
        TipOf(bubble, TipType.L).SetActive(tip == TipType.L);
        TipOf(bubble, TipType.R).SetActive(tip == TipType.R);
        CorrectBubblePosition();
    }

    void CorrectBubblePosition()
    {
        var rect = CalcActiveBubbleRect();
        var room = ScreenSize;
        activeBubble!.AnchoredPosition += new Vector2(WayBack(rect.xMin, rect.xMax, room.X), WayBack(rect.yMin, rect.yMax + NAME_TAG_OVERHANG, room.Y));

        static float WayBack(float min, float max, float size) => min < 0 ? -min : Math.Min(size - max, 0);
    }

    /// <summary>Sinks to where it covers the fewest heads.</summary>
    void CorrectBubbleOffset()
    {
        var heads = characterViewModule.GetCharacters()
            .Where(other => other != character && other.IsHumanType())
            .SelectMany(other => headBones.Select(bone => CanvasPoint(other, bone)))
            .ToList();
        var rect = CalcActiveBubbleRect();
        var feet = camera2D.WorldToScreen(character!.GetBounds().Min).Y / townCanvas.ScaleFactor;
        var tip = rect.yMax - TIP_BELOW_TOP;
        rect.yMax += NAME_TAG_OVERHANG;
        var fewest = heads.Count(rect.Contains);
        float shift = 0, best = 0;
        while (fewest > 0 && feet < tip + shift)
        {
            shift -= SINK_STEP;
            var covered = heads.Count((rect with { y = rect.y + shift }).Contains);
            if (covered >= fewest) continue;
            best = shift;
            fewest = covered;
        }
        bubbleOffset.Y += best;
        UpdateBubbleImpl();
    }

    /// <summary>From the lower left corner of the screen.</summary>
    Rect CalcActiveBubbleRect() => new(ScreenSize / 2 + activeBubble!.AnchoredPosition + activeBubble.Rect.Min, activeBubble.SizeDelta);

    /// <summary>Margins grow as the camera comes closer.</summary>
    float CalcBubbleMargin(float margin) => margin * 2 / camera2D.OrthographicSize;

    Vector2 CanvasPoint(Character somebody, string bone) => somebody.CalcScreenPoint(bone) / townCanvas.ScaleFactor;

    static RectTransform TipOf(RectTransform bubble, TipType side) => (RectTransform)bubble.FindBelow(side == TipType.L ? "TipL" : "TipR")!;
}
