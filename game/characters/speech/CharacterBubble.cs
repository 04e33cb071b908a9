namespace Varnok;

/// <summary>The base of all speech bubbles in the town. Positions are in canvas units from the lower left corner of the screen.</summary>
public abstract class CharacterBubble : DisposableEntity<Character>
{
    const int BUBBLE_DEFAULT_TEXT_LENGTH = 20, BUBBLE_TEXT_LENGTH_UNIT = 10;

    /// <summary>The size of a head in world units, with room for its movements.</summary>
    static readonly Vector2 HEAD_SIZE = new(0.34f, 0.36f);

    [SceneObject("UIRoot/TownCanvas")] protected readonly Canvas TownCanvas = null!;
    [SceneObject("2DRoot/Camera")] protected readonly Camera Camera2D = null!;
    [Injection] protected readonly CharacterViewModule CharacterViewModule = null!;

    protected Vector2 ScreenSize => new Vector2(Screen.Width, Screen.Height) / TownCanvas.ScaleFactor;

    /// <summary>Enlarges a bubble in steps until its text fits, first to the side, then down; short lines make it narrower again.</summary>
    protected static void ResizeBubble(RectTransform bubble, Text text, Vector2 min, Vector2 max, Vector2 step)
    {
        var (wider, higher) = (new Vector2(step.X, 0), new Vector2(0, step.Y));
        bubble.SizeDelta = min;
        while (bubble.SizeDelta.X < max.X && text.RectTr.Rect.width < text.PreferredWidth) bubble.SizeDelta += wider;
        var longestLine = text.Measure().Size.X;
        while (bubble.SizeDelta.X > min.X && text.RectTr.Rect.width - step.X >= longestLine) bubble.SizeDelta -= wider;
        while (bubble.SizeDelta.Y < max.Y && text.RectTr.Rect.height < text.PreferredHeight) bubble.SizeDelta += higher;
    }

    /// <summary>Returns how much of a rectangle another one covers, from 0 to 1.</summary>
    protected static float CoveredShare(Rect thing, Rect cover)
    {
        var common = Vector2.Max(Vector2.Min(thing.Max, cover.Max) - Vector2.Max(thing.Min, cover.Min), Vector2.Zero);
        return common.X * common.Y / Math.Max(thing.width * thing.height, 1);
    }

    /// <summary>Returns the area of a character's head; of an animal, the whole body.</summary>
    protected Rect HeadOf(Character somebody)
    {
        var size = HEAD_SIZE * (ScreenSize.Y / 2 / Camera2D.OrthographicSize);
        var root = CanvasPoint(somebody, "root");
        return new(new Vector2(root.X - size.X / 2, somebody.IsHumanType() ? CanvasPoint(somebody, "neck").Y : root.Y), size);
    }

    protected Vector2 CanvasPoint(Character somebody, string bone) => somebody.CalcScreenPoint(bone) / TownCanvas.ScaleFactor;

    /// <summary>Returns how many seconds a bubble stays: the same for all short texts, and longer for every few letters more.</summary>
    protected static float ReadingTime(string content, float shortest, float secondsPerUnit) =>
        shortest + secondsPerUnit * MathF.Ceiling(Math.Max(content.Length - BUBBLE_DEFAULT_TEXT_LENGTH, 0) / (float)BUBBLE_TEXT_LENGTH_UNIT);

    /// <summary>Returns the margin for the current distance of the camera; it grows as the camera comes closer.</summary>
    protected float CalcBubbleMargin(float margin) => margin * 2 / Camera2D.OrthographicSize;
}
