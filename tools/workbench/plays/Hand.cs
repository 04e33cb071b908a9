using System.Collections;

namespace Workbench;

/// <summary>The movements of a person at mouse and keyboard. Places are in pixels from the lower left.</summary>
static class Hand
{
    /// <summary>Yielded instead of null in the middle of a gesture, so that no step of a "whenever" interrupts it.</summary>
    public static readonly object Busy = new();

    public static IEnumerator Click(Vector2 place, int times = 1)
    {
        yield return MoveTo(place);
        for (var i = 0; i < times; i++)
        {
            Input.Inject(new(InputKind.PointerDown) { Position = place });
            yield return Busy;
            yield return Busy;
            Input.Inject(new(InputKind.PointerUp) { Position = place });
            yield return Busy;
        }
    }

    public static IEnumerator Drag(Vector2 from, Vector2 to, float seconds)
    {
        Input.Inject(new(InputKind.PointerDown) { Position = from });
        var began = Time.UnscaledNow;
        while (Time.UnscaledNow < began + seconds)
        {
            yield return Busy;
            Input.Inject(new(InputKind.PointerMove) { Position = EngineMath.Lerp(from, to, (Time.UnscaledNow - began) / seconds) });
        }
        yield return MoveTo(to);
        Input.Inject(new(InputKind.PointerUp) { Position = to });
        yield return Busy;
    }

    /// <param name="notches">How far the wheel turns; up is positive.</param>
    public static IEnumerator Wheel(Vector2 place, float notches)
    {
        yield return MoveTo(place);
        Input.Inject(new(InputKind.Wheel) { Position = place, Value = notches });
        yield return Busy;
    }

    public static IEnumerator Press(KeyCode key)
    {
        Input.Inject(new(InputKind.KeyDown) { Key = key });
        yield return Busy;
        yield return Busy;
        Input.Inject(new(InputKind.KeyUp) { Key = key });
        yield return Busy;
    }

    public static IEnumerator Type(string text)
    {
        foreach (var letter in text.EnumerateRunes())
        {
            Input.Inject(new(InputKind.Text) { Text = letter.ToString() });
            yield return Busy;
        }
    }

    static IEnumerator MoveTo(Vector2 place)
    {
        Input.Inject(new(InputKind.PointerMove) { Position = place });
        yield return Busy;
    }
}
