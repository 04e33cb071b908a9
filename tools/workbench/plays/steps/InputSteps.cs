/*
 * Turns the lines for mouse and keyboard into actions that drive Hand. Arguments are checked while
 * the line is read, so a faulty one throws before there is an action. Clicks and the wheel share
 * At, which takes two numbers as a point of the picture and other words as a path. For a path,
 * AtNode first waits until the node is found, uncovered and nearly still.
 */
using System.Collections;

namespace Workbench;

/// <summary>The steps of mouse and keyboard. A place is the path of a node, or X and Y as read from a picture of 1280 x 720.</summary>
static class InputSteps
{
    const float USUAL_DRAG_SECONDS = 0.25f;

    /// <summary>The most pixels that a node may move in a frame to be clicked; a faster one would be gone from under the pointer.</summary>
    const float RESTING_PIXELS_A_FRAME = 2;

    [PlayStep("click")]
    static PlayAction Click(PlayLine line) => At(line, line, place => Hand.Click(place));

    [PlayStep("doubleclick")]
    static PlayAction DoubleClick(PlayLine line) => At(line, line, place => Hand.Click(place, times: 2));

    [PlayStep("wheel")]
    static PlayAction Wheel(PlayLine line)
    {
        const string WANTED = "notches (up is positive) and a place";
        var (first, place) = line.Split(WANTED);
        if (!int.TryParse(first, out var notches)) throw line.Wants(WANTED);
        return At(line, line with { Rest = place }, point => Hand.Wheel(point, notches));
    }

    [PlayStep("drag")]
    static PlayAction Drag(PlayLine line)
    {
        // Four numbers use the usual duration; a fifth replaces it and must be above zero.
        if (line.Numbers() is not [var x1, var y1, var x2, var y2, .. { } more] || more is not ([] or [> 0]))
            throw line.Wants("X1 Y1 X2 Y2 and perhaps seconds");
        return _ => Hand.Drag(PlayTarget.FromPicture(x1, y1), PlayTarget.FromPicture(x2, y2), more.FirstOrDefault(USUAL_DRAG_SECONDS));
    }

    /// <summary>"resize 960 720": gives the window that size.</summary>
    [PlayStep("resize")]
    static PlayAction Resize(PlayLine line) => line.Numbers() is [>= 1 and var width, >= 1 and var height]
        ? play => Resize(play, (int)width, (int)height)
        : throw line.Wants("a width and a height");

    internal static IEnumerator Resize(PlayRunner play, int width, int height)
    {
        Screen.WantedSize = (width, height);
        return play.Until(() => (Screen.Width, Screen.Height) == (width, height), "the window keeps its size");
    }

    /// <summary>
    /// Enum.TryParse also accepts "13" or "A,B", so the other checks leave only a single name. It
    /// fails on empty text, before Rest[0] is read.
    /// </summary>
    [PlayStep("key")]
    static PlayAction Key(PlayLine line) =>
        Enum.TryParse<KeyCode>(line.Rest, ignoreCase: true, out var key) && line.Rest.All(char.IsLetterOrDigit) && char.IsLetter(line.Rest[0])
            ? _ => Hand.Press(key)
            : throw line.Wants("the name of a key");

    [PlayStep("type")]
    static PlayAction Type(PlayLine line)
    {
        var text = line.Text("a text");
        return _ => Hand.Type(text);
    }

    /// <summary>
    /// One word that is no number makes the whole a path: "Shop 2" is a path, "640 360" a point,
    /// while "640" alone or nothing throws.
    /// </summary>
    static PlayAction At(PlayLine line, PlayLine place, Func<Vector2, IEnumerator> gesture) => place.Numbers() switch
    {
        null => play => AtNode(play, place.Rest, gesture),
        [var x, var y] => _ => gesture(PlayTarget.FromPicture(x, y)),
        _ => throw line.Wants("a path, or X Y")
    };

    internal static IEnumerator AtNode(PlayRunner play, string path, Func<Vector2, IEnumerator> gesture)
    {
        // Null until the first look, so a node needs two looks before it can count as resting.
        Vector2? seenAt = null;
        yield return play.UntilClear(() =>
        {
            if (PlayTarget.Find(path) is not { } node) return $"there is no active node '{path}'";
            var centre = PlayTarget.Centre(node);
            var isAtRest = seenAt is { } before && Vector2.Distance(before, centre) < RESTING_PIXELS_A_FRAME;
            // Stored before the cover is checked, so that movement is also followed while
            // something covers the node. A centre going from 100 to 101.5 rests; one going to 103
            // does not.
            seenAt = centre;
            if (PlayTarget.Cover(node, centre) is { } cover) return $"it cannot be clicked: {cover}";
            return isAtRest ? null : "it is still on its way";
        });
        // The node is looked up again, so the gesture goes to where its centre is now.
        yield return gesture(PlayTarget.Centre(PlayTarget.Find(path)!));
    }
}
