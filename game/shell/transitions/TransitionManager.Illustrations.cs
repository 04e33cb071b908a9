/*
 * Flies pictures one after another across a board that belongs to TransitionModule.
 * PlayIllustration drives the sequence: it makes a picture, waits until it has landed, waits for
 * ForegroundClicked, then starts the departure. The screen must be covered first, for example with
 * TransitionOn, and it stays covered afterwards, so the caller still has to uncover it.
 */
using System.Collections;
using static Varnok.TweenAnimation;

namespace Varnok;

// The part of the transitions that shows pictures on the covered screen; each tap brings the next one.
public static partial class TransitionManager
{
    const float ILLUSTRATION_SHOW_DURATION = 0.5f, ILLUSTRATION_HIDE_DURATION = 0.4f;
    const float ILLUSTRATION_START_ROTATION_Z = -50, ILLUSTRATION_END_ROTATION_Z = 50, ILLUSTRATION_REST_ROTATION_Z = 10;
    const float ILLUSTRATION_MARGIN = 100;

    /// <param name="paths">The paths of the pictures.</param>
    public static IEnumerator PlayIllustration(List<string> paths)
    {
        if (!OnTransition || TransitionModule.GetIllustrationBoard() is not { } board) yield break;
        board.SetActive(true);
        Chore? leaving = null;
        foreach (var path in paths)
        {
            var picture = MakeIllustration(path, board);
            yield return ShowIllustration(picture);
            // The wait begins after the landing, so a tap during the flight doesn't skip the
            // picture.
            yield return WaitFor.Message<TransitionModule.ForegroundClicked>();
            // Not awaited, so the old picture leaves while the next one arrives.
            leaving = Chore.Execute(HideAndDestroyIllustration, picture);
        }
        // The last picture has no successor to cover its departure; without this wait the board
        // would vanish in mid-flight. With no paths, there is nothing to wait for.
        if (leaving is { IsExecuting: true }) yield return WaitFor.Chore(leaving);
        board.SetActive(false);
    }

    static RectTransform MakeIllustration(string fileName, RectTransform parent)
    {
        var node = new SceneNode("illustration");
        // The picture is no raycast target, so it doesn't swallow the taps that PlayIllustration
        // waits for.
        var image = node.AddComponent<Image>();
        (image.Sprite, image.PreserveAspect, image.RaycastTarget) = (Resources.Load<Sprite>(fileName), true, false);
        var tr = image.RectTr;
        tr.SetParent(parent, false);
        (tr.AnchorMin, tr.AnchorMax) = (Vector2.Zero, Vector2.One);
        (tr.OffsetMin, tr.OffsetMax) = (new(ILLUSTRATION_MARGIN), new(-ILLUSTRATION_MARGIN));
        return tr;
    }

    /// <summary>Lets a picture fly in from the upper right.</summary>
    static IEnumerator ShowIllustration(RectTransform tr)
    {
        var place = tr.AnchoredPosition;
        var rest = RandomEx.Range(-ILLUSTRATION_REST_ROTATION_Z, ILLUSTRATION_REST_ROTATION_Z);
        yield return Fly(tr, place + Outside(tr, 1), place, ILLUSTRATION_START_ROTATION_Z, rest, ILLUSTRATION_SHOW_DURATION, Easing.CircOut);
        // The picture joined the board after the notice, so this call also brings the notice to
        // the front again.
        TransitionModule.ShowIllustrationNotice();
    }

    /// <summary>Lets a picture fly out to the upper left.</summary>
    static IEnumerator HideAndDestroyIllustration(RectTransform tr)
    {
        TransitionModule.HideIllustrationNotice();
        var place = tr.AnchoredPosition;
        var turn = tr.LocalEuler.Z;
        // Angles are read as 0 to 360: a rest of -10 comes back as 350 and becomes -10 again, so
        // the picture turns 60 degrees to 50, not 300 backwards.
        yield return Fly(tr, place, place + Outside(tr, -1), turn > 180 ? turn - 360 : turn, ILLUSTRATION_END_ROTATION_Z, ILLUSTRATION_HIDE_DURATION, Easing.CircIn);
        // A new transition may have cleared the board and destroyed the picture already.
        if (tr) SceneNodeEx.Destroy(tr.Node);
    }

    static Vector2 Outside(RectTransform tr, int side)
    {
        var canvasWidth = ((RectTransform)tr.Parent!).Rect.width;
        // With a board 1000 wide and a picture 800 wide, the shift is 1300; 900 would just clear
        // the edge, and the rest leaves room for tilted corners.
        return new(side * (canvasWidth / 2 + tr.Rect.width), tr.Rect.height / 2);
    }

    static IEnumerator Fly(RectTransform tr, Vector2 from, Vector2 to, float turnFrom, float turnTo, float seconds, Func<float, float> easing) => Play(new List<Data>
    {
        new()
        {
            AnimType = AnimationType.AnchoredPosition, RectTr = tr, Duration = seconds, EasingFunc = easing,
            AnchoredPositionFrom = new(from, 0), AnchoredPositionTo = new(to, 0)
        },
        new()
        {
            AnimType = AnimationType.Rotation, RectTr = tr, Duration = seconds, EasingFunc = easing,
            RotationFrom = EngineMath.Euler(new(0, 0, turnFrom)), RotationTo = EngineMath.Euler(new(0, 0, turnTo))
        }
    });
}
