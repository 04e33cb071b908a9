namespace Varnok;

// The part of a scene's speech that sizes and places bubbles, in canvas units from the lower left corner of the screen.
public partial class CharacterCutsceneSpeech
{
    const float BUBBLE_MIN_WIDTH = 250, BUBBLE_MAX_WIDTH = 600, BUBBLE_WIDTH_INCREMENT_FACTOR = 50;
    const float BUBBLE_MIN_HEIGHT = 150, BUBBLE_MAX_HEIGHT = 450, BUBBLE_HEIGHT_INCREMENT_FACTOR = 25;
    const float BUBBLE_MARGIN_X = 25, BUBBLE_MARGIN_Y = 35;
    const float NAME_TAG_MIN_WIDTH = 120, NAME_TAG_WIDTH_INCREMENT_FACTOR = 10;

    /// <summary>How far the name tag sticks out above the bubble, and how near the tip may come to a corner.</summary>
    const float NAME_TAG_OVERHANG = 22, TIP_FROM_CORNER = 37;

    /// <summary>How far the tip sticks out of its bubble.</summary>
    const float TIP_LENGTH = 28;

    /// <summary>The space between a bubble and the edge of the screen.</summary>
    const float EDGE_MARGIN = 10;

    /// <summary>The steps in which heights are tried, and how many margins higher than usual the tip is over the head.</summary>
    const float SHIFT_STEP = 10, RISE_ABOVE_HEAD = 3.6f;

    // What makes a place worse: covering a whole face, body or button; each unit away from the usual height or of lost width; being
    // pushed towards the speaker by the edge of the screen; and lying towards the nearer side of the screen.
    const float FACE_COST = 100, BODY_COST = 6, BUTTON_COST = 60, SHIFT_COST = 0.012f, NARROW_COST = 0.002f, PUSH_COST = 0.05f, OUTWARD_COST = 0.3f;

    /// <summary>The size of the corner of the screen where the buttons of a scene are.</summary>
    static readonly Vector2 BUTTONS_SIZE = new(330, 120);

    /// <summary>The widths at which a long line may wrap, so that the bubble fits between a character and the edge.</summary>
    static readonly float[] widthLimits = [BUBBLE_MAX_WIDTH, 500, 400, 350];

    Placement placement;

    /// <summary>The size of the screen for which the place was chosen.</summary>
    Vector2 placedFor;

    /// <summary>The side of the bubble where its tip is, and so the speaker.</summary>
    public enum TipType { L, R }

    /// <param name="MouthHeight">The height of the speaker's mouth above the feet when the line began.</param>
    /// <param name="Shift">How far the bubble is above its usual height.</param>
    readonly record struct Placement(TipType Tip, Vector2 Size, float MouthHeight, float Shift);

    /// <summary>Moves the bubble with its speaker, and finds it another place when the window has changed.</summary>
    public void UpdateBubble()
    {
        if (character == null || !activeBubble || !activeBubble!.Node.ActiveInHierarchy) return;
        if (placedFor == ScreenSize) UpdateBubbleImpl();
        else PlaceBubble(activeBubble);
    }

    static Vector2 ResizeBubble(RectTransform bubble, Text text, float widthLimit)
    {
        ResizeBubble(
            bubble, text, new(BUBBLE_MIN_WIDTH, BUBBLE_MIN_HEIGHT), new(widthLimit, BUBBLE_MAX_HEIGHT),
            new(BUBBLE_WIDTH_INCREMENT_FACTOR, BUBBLE_HEIGHT_INCREMENT_FACTOR));
        return bubble.SizeDelta;
    }

    static void ResizeNameTag(RectTransform bubble, Text name)
    {
        var tag = (RectTransform)name.Transform.Parent!;
        tag.SizeDelta = tag.SizeDelta with { X = NAME_TAG_MIN_WIDTH };
        while (tag.SizeDelta.X < bubble.SizeDelta.X && name.RectTr.Rect.width < name.PreferredWidth)
            tag.SizeDelta += new Vector2(NAME_TAG_WIDTH_INCREMENT_FACTOR, 0);
    }

    static RectTransform TipOf(RectTransform bubble, TipType side) => (RectTransform)bubble.FindBelow(side == TipType.L ? "TipL" : "TipR")!;

    /// <summary>Places the bubble beside the speaker's mouth, towards the middle of the screen, unless another place hides less.</summary>
    void PlaceBubble(RectTransform bubble)
    {
        var text = bubble.FindChildByExactPath<Text>("Text")!;
        var root = CanvasPoint(character!, "root");
        var mouthHeight = CanvasPoint(character!, "mouth").Y - root.Y;
        var inward = root.X < ScreenSize.X / 2 ? TipType.L : TipType.R;
        var sizes = widthLimits.Select(limit => ResizeBubble(bubble, text, limit)).Distinct().ToList();
        var sights = FindSights();
        var places =
            from size in sizes
            from tip in Enum.GetValues<TipType>()
            from shift in Shifts(size, mouthHeight)
            select new Placement(tip, size, mouthHeight, shift);
        placement = places.MinBy(CostOf);
        placedFor = ScreenSize;
        bubble.SizeDelta = placement.Size;
        UpdateBubbleImpl();

        float CostOf(Placement place)
        {
            var rect = CalcBubbleRect(place, root);
            var push = Math.Abs((place.Tip == TipType.L ? rect.xMin : rect.xMax) - CalcTipPoint(place, root).X);
            rect.yMax += NAME_TAG_OVERHANG;
            return sights.Sum(sight => sight.Cost * CoveredShare(sight.Rect, rect))
                + SHIFT_COST * Math.Abs(place.Shift) + NARROW_COST * (sizes[0].X - place.Size.X) + PUSH_COST * push
                + (place.Tip == inward ? 0 : OUTWARD_COST);
        }
    }

    /// <summary>Returns the heights to try, from the tip beside the speaker's legs to the bubble's lower end above the head.</summary>
    IEnumerable<float> Shifts(Vector2 size, float mouthHeight)
    {
        var margin = CalcBubbleMargin(BUBBLE_MARGIN_Y);
        var lowest = Math.Max(mouthHeight * 0.6f - margin, 0);
        var highest = size.Y - 2 * TIP_FROM_CORNER + RISE_ABOVE_HEAD * margin;
        for (var step = -(int)(lowest / SHIFT_STEP); step * SHIFT_STEP <= highest; step++) yield return step * SHIFT_STEP;
    }

    /// <summary>Returns what the bubble shouldn't hide, even the speaker, onto whom the edge of the screen may push it.</summary>
    List<(Rect Rect, float Cost)> FindSights()
    {
        List<(Rect, float)> sights = [(new(ScreenSize - BUTTONS_SIZE, BUTTONS_SIZE), BUTTON_COST)];
        foreach (var somebody in CharacterViewModule.GetCharacters())
        {
            var (head, isSpeaker) = (HeadOf(somebody), somebody == character);
            var feet = CanvasPoint(somebody, "root").Y;
            sights.Add((new(new Vector2(head.xMin, feet), new Vector2(head.width, head.yMin - feet)), isSpeaker ? FACE_COST : BODY_COST));
            sights.Add((head, somebody.IsHumanType() || isSpeaker ? FACE_COST : BODY_COST));
        }
        return sights;
    }

    /// <summary>Returns the area of the bubble, moved so that it lies inside the screen.</summary>
    Rect CalcBubbleRect(Placement place, Vector2 root)
    {
        var tip = CalcTipPoint(place, root);
        var corner = new Vector2(place.Tip == TipType.L ? tip.X : tip.X - place.Size.X, tip.Y + place.Shift + TIP_FROM_CORNER - place.Size.Y);
        var margin = new Vector2(EDGE_MARGIN);
        var farthest = ScreenSize - place.Size - margin - new Vector2(0, NAME_TAG_OVERHANG);
        return new(Vector2.Max(Vector2.Min(corner, farthest), margin), place.Size);
    }

    /// <summary>Returns the best point for the tip: a little beside and below the mouth.</summary>
    Vector2 CalcTipPoint(Placement place, Vector2 root)
    {
        var away = CalcBubbleMargin(BUBBLE_MARGIN_X) + TIP_LENGTH;
        return root + new Vector2(place.Tip == TipType.L ? away : -away, place.MouthHeight - CalcBubbleMargin(BUBBLE_MARGIN_Y));
    }

    void UpdateBubbleImpl()
    {
        var bubble = activeBubble!;
        var root = CanvasPoint(character!, "root");
        var rect = CalcBubbleRect(placement, root);

        // The bubble grows from its upper corner on the speaker's side.
        bubble.Pivot = new(placement.Tip == TipType.L ? 0 : 1, 1);
        bubble.AnchoredPosition = rect.Min + bubble.Pivot * rect.Size - ScreenSize / 2;

        // The tip slides along the edge to stay near the mouth, and bends down when the bubble is above the mouth.
        var tip = TipOf(bubble, placement.Tip);
        var reach = rect.height / 2 - TIP_FROM_CORNER;
        var height = CalcTipPoint(placement, root).Y - rect.yMin - rect.height / 2;
        tip.AnchoredPosition = tip.AnchoredPosition with { Y = Math.Clamp(height, -reach, reach) };
        tip.LocalScale = new(1, -reach - height > CalcBubbleMargin(BUBBLE_MARGIN_Y) ? -1 : 1, 1);
        TipOf(bubble, TipType.L).SetActive(placement.Tip == TipType.L);
        TipOf(bubble, TipType.R).SetActive(placement.Tip == TipType.R);
    }
}
