namespace Varnok;

/// <summary>How large a bubble is and where it stands, in canvas units from the lower left corner of the screen.</summary>
public partial class CharacterCutsceneSpeech
{
    const float BUBBLE_MIN_WIDTH = 250, BUBBLE_MAX_WIDTH = 600, BUBBLE_WIDTH_INCREMENT_FACTOR = 50;
    const float BUBBLE_MIN_HEIGHT = 150, BUBBLE_MAX_HEIGHT = 450, BUBBLE_HEIGHT_INCREMENT_FACTOR = 25;
    const float BUBBLE_MARGIN_X = 25, BUBBLE_MARGIN_Y = 35;
    const float NAME_TAG_MIN_WIDTH = 120, NAME_TAG_WIDTH_INCREMENT_FACTOR = 10;

    /// <summary>How far the name tag stands out above the bubble, and how near to a corner the tip may come.</summary>
    const float NAME_TAG_OVERHANG = 22, TIP_FROM_CORNER = 37;

    /// <summary>How far a tip reaches out of its bubble.</summary>
    const float TIP_LENGTH = 28;

    /// <summary>Between a bubble and the edge of the screen.</summary>
    const float EDGE_MARGIN = 10;

    /// <summary>A bubble tries its places in these steps up and down; so many margins above its usual place a tip is over the head.</summary>
    const float SHIFT_STEP = 10, RISE_ABOVE_HEAD = 3.6f;

    // What speaks against a place: all of a face, a figure or a button covered; each unit from the usual height, of lost width,
    // and towards the speaker, where the edge of the screen pushes it.
    const float FACE_COST = 100, BODY_COST = 6, BUTTON_COST = 60, SHIFT_COST = 0.012f, NARROW_COST = 0.002f, PUSH_COST = 0.05f, OUTWARD_COST = 0.3f;

    /// <summary>The corner of the screen that the buttons of a scene take.</summary>
    static readonly Vector2 BUTTONS_SIZE = new(330, 120);

    /// <summary>A long line may wrap earlier, to fit between somebody and the edge.</summary>
    static readonly float[] widthLimits = [BUBBLE_MAX_WIDTH, 500, 400, 350];

    Placement placement;

    /// <summary>The side of the bubble on which its tip, and so the speaker, is.</summary>
    public enum TipType { L, R }

    /// <param name="MouthHeight">Above the speaker's root, when the line began.</param>
    /// <param name="Shift">Up from the usual height.</param>
    readonly record struct Placement(TipType Tip, Vector2 Size, float MouthHeight, float Shift);

    /// <summary>Keeps the bubble beside its speaker.</summary>
    public void UpdateBubble()
    {
        if (activeBubble && activeBubble!.Node.ActiveInHierarchy) UpdateBubbleImpl();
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

    /// <summary>Beside the speaker's mouth and towards the middle of the screen, unless another side, height or width hides less.</summary>
    void PlaceBubble(RectTransform bubble, Text text)
    {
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

    /// <summary>From where the tip is at the speaker's legs to where it is, at the bubble's lower end, above the head.</summary>
    IEnumerable<float> Shifts(Vector2 size, float mouthHeight)
    {
        var margin = CalcBubbleMargin(BUBBLE_MARGIN_Y);
        var lowest = Math.Max(mouthHeight * 0.6f - margin, 0);
        var highest = size.Y - 2 * TIP_FROM_CORNER + RISE_ABOVE_HEAD * margin;
        for (var step = -(int)(lowest / SHIFT_STEP); step * SHIFT_STEP <= highest; step++) yield return step * SHIFT_STEP;
    }

    /// <summary>What should stay in sight. That includes the speaker, onto whom the edge of the screen may push a bubble.</summary>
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

    /// <summary>Inside the screen.</summary>
    Rect CalcBubbleRect(Placement place, Vector2 root)
    {
        var tip = CalcTipPoint(place, root);
        var corner = new Vector2(place.Tip == TipType.L ? tip.X : tip.X - place.Size.X, tip.Y + place.Shift + TIP_FROM_CORNER - place.Size.Y);
        var margin = new Vector2(EDGE_MARGIN);
        var farthest = ScreenSize - place.Size - margin - new Vector2(0, NAME_TAG_OVERHANG);
        return new(Vector2.Max(Vector2.Min(corner, farthest), margin), place.Size);
    }

    /// <summary>Where the tip would like to leave the bubble: a little beside and below the mouth.</summary>
    Vector2 CalcTipPoint(Placement place, Vector2 root)
    {
        var away = CalcBubbleMargin(BUBBLE_MARGIN_X) + TIP_LENGTH;
        return root + new Vector2(place.Tip == TipType.L ? away : -away, place.MouthHeight - CalcBubbleMargin(BUBBLE_MARGIN_Y));
    }

    void UpdateBubbleImpl()
    {
        if (character == null) return;
        var bubble = activeBubble!;
        var root = CanvasPoint(character, "root");
        var rect = CalcBubbleRect(placement, root);

        // It grows out of the upper corner on the speaker's side.
        bubble.Pivot = new(placement.Tip == TipType.L ? 0 : 1, 1);
        bubble.AnchoredPosition = rect.Min + bubble.Pivot * rect.Size - ScreenSize / 2;

        // The tip slides along the edge, to stay near the mouth, and bends down where it ends above it.
        var tip = TipOf(bubble, placement.Tip);
        var reach = rect.height / 2 - TIP_FROM_CORNER;
        var height = CalcTipPoint(placement, root).Y - rect.yMin - rect.height / 2;
        tip.AnchoredPosition = tip.AnchoredPosition with { Y = Math.Clamp(height, -reach, reach) };
        tip.LocalScale = new(1, -reach - height > CalcBubbleMargin(BUBBLE_MARGIN_Y) ? -1 : 1, 1);
        TipOf(bubble, TipType.L).SetActive(placement.Tip == TipType.L);
        TipOf(bubble, TipType.R).SetActive(placement.Tip == TipType.R);
    }
}
