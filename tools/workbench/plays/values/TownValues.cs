namespace Workbench;

/// <summary>What plays can expect of the town.</summary>
static class TownValues
{
    const float TOUCHING = 0.001f;

    [PlayValue("map")]
    static string? Map() => GameSystem.FindModule<TownModule>()?.CurrentMap;

    /// <summary>The prop at which characters are chatting, such as "sofa_new"; else "none".</summary>
    [PlayValue("chat", IsFleeting = true)]
    static string Chat() => Playing(InteractionType.ActiveProp);

    /// <summary>The character who is walking around, such as "thimble"; else "none".</summary>
    [PlayValue("stroll", IsFleeting = true)]
    static string Stroll() => Playing(InteractionType.Always);

    /// <summary>The greeting that plays after a stage, such as "event_level_clear_hard"; else "none".</summary>
    [PlayValue("greeting", IsFleeting = true)]
    static string Greeting() => Playing(InteractionType.Event);

    /// <summary>What moves the camera; "Idle" when the player may move it.</summary>
    [PlayValue("camera")]
    static TownCameraController.State CameraState() => TownCameraController.GetCameraMode();

    /// <summary>Half of the height that the camera sees, such as 2.25.</summary>
    [PlayValue("zoom", IsFleeting = true)]
    static string Zoom() => $"{SceneNodeEx.Find<Camera>("2DRoot/Camera")!.OrthographicSize:0.##}";

    /// <summary>The sides of the map's border that the view touches, such as "left top"; "none", or "beyond" when it crosses one.</summary>
    [PlayValue("border", IsFleeting = true)]
    static string? Border()
    {
        if (GameSystem.FindModule<TownModule>()?.CurrentTownWorld?.ScreenBorderInfo is not { } border) return null;
        var camera = SceneNodeEx.Find<Camera>("2DRoot/Camera")!;
        var room = border.Size / 2 - new Vector2(camera.Aspect, 1) * camera.OrthographicSize;
        var place = camera.Transform.Position - border.Position;
        (string Side, float Gap)[] gaps = [("left", room.X + place.X), ("right", room.X - place.X), ("bottom", room.Y + place.Y), ("top", room.Y - place.Y)];
        if (gaps.Any(side => side.Gap < -TOUCHING)) return "beyond";
        return string.Join(' ', gaps.Where(side => side.Gap < TOUCHING).Select(side => side.Side).DefaultIfEmpty("none"));
    }

    static string Playing(InteractionType type) =>
        GameSystem.FindModule<TownInteraction>()?.GetPlayingId(type) is { } id ? Prop.ParsePropNameFromInteractionId(id) : "none";
}
