namespace Varnok;

/// <summary>What all speech bubbles in the town share. Places are in canvas units from the lower left corner of the screen.</summary>
public abstract class CharacterBubble : DisposableEntity<Character>
{
    /// <summary>A head in world units, with room for its gestures.</summary>
    static readonly Vector2 HEAD_SIZE = new(0.34f, 0.36f);

    [SceneObject("UIRoot/TownCanvas")] protected readonly Canvas TownCanvas = null!;
    [SceneObject("2DRoot/Camera")] protected readonly Camera Camera2D = null!;
    [Injection] protected readonly CharacterViewModule CharacterViewModule = null!;

    protected Vector2 ScreenSize => new Vector2(Screen.Width, Screen.Height) / TownCanvas.ScaleFactor;

    /// <summary>0 to 1.</summary>
    protected static float CoveredShare(Rect thing, Rect cover)
    {
        var common = Vector2.Max(Vector2.Min(thing.Max, cover.Max) - Vector2.Max(thing.Min, cover.Min), Vector2.Zero);
        return common.X * common.Y / Math.Max(thing.width * thing.height, 1);
    }

    /// <summary>An animal's is all of it.</summary>
    protected Rect HeadOf(Character somebody)
    {
        var size = HEAD_SIZE * (ScreenSize.Y / 2 / Camera2D.OrthographicSize);
        var root = CanvasPoint(somebody, "root");
        return new(new Vector2(root.X - size.X / 2, somebody.IsHumanType() ? CanvasPoint(somebody, "neck").Y : root.Y), size);
    }

    protected Vector2 CanvasPoint(Character somebody, string bone) => somebody.CalcScreenPoint(bone) / TownCanvas.ScaleFactor;

    /// <summary>Margins grow as the camera comes closer.</summary>
    protected float CalcBubbleMargin(float margin) => margin * 2 / Camera2D.OrthographicSize;
}
