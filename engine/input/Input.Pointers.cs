namespace Engine;

// Fingers and mouse buttons; the left button is finger 0.
public static partial class Input
{
    const double TapSeconds = 0.3;
    const float TapDistance = 50, ShortestTime = 0.001f;

    static readonly List<PointerTrack> tracks = [], spare = [];
    static readonly List<Touch> touches = [];
    static readonly Dictionary<int, (double Time, Vector2 Position, int Count)> lastTaps = [];
    static double frameClock;

    /// <summary>All buttons and fingers that are down or went up in this frame, in the order of their presses.</summary>
    internal static List<PointerTrack> Tracks => tracks;

    /// <summary>
    /// Ends all presses without a click. Whoever leaves the window or changes its size lets go: the system may never tell of the release.
    /// </summary>
    internal static void CancelPresses()
    {
        foreach (var track in tracks)
            if (!track.IsOver)
                track.Phase = TouchPhase.Canceled;
        ListTouches();
    }

    static void AgeTracks(double clock)
    {
        var passed = Math.Max((float)(clock - frameClock), ShortestTime);
        frameClock = clock;
        for (var i = tracks.Count - 1; i >= 0; i--)
        {
            var track = tracks[i];
            if (track.IsOver)
            {
                tracks.RemoveAt(i);
                spare.Add(track);
                continue;
            }
            (track.Phase, track.Delta, track.DeltaTime, track.ChangedNow) = (TouchPhase.Stationary, default, passed, false);
        }
    }

    static void ListTouches()
    {
        touches.Clear();
        foreach (var track in tracks)
            if (track.Button == PointerButton.Left && track.Phase != TouchPhase.Canceled)
                touches.Add(track.ToTouch());
    }

    static void TakePointer(in InputEvent e, double clock)
    {
        // An event waits while an earlier one of the same pointer does, so that it cannot overtake it.
        foreach (var earlier in waiting)
            if (earlier.PointerId == e.PointerId)
            {
                waiting.Add(e);
                return;
            }
        var track = FindTrack(e.PointerId, e.Button);
        if (e.Kind == InputKind.PointerMove ? WasPressedNow(e.PointerId) : track is { ChangedNow: true })
        {
            waiting.Add(e);
            return;
        }
        if (e.PointerId == 0 || touches.Count == 0) MousePosition = e.Position;
        HasMouse |= e.PointerId == 0;
        switch (e.Kind)
        {
            case InputKind.PointerDown when track == null:
                Press(e, clock);
                break;
            case InputKind.PointerUp when track != null:
                Follow(track, e.Position, clock);
                (track.Phase, track.ChangedNow) = (TouchPhase.Ended, true);
                break;
            case InputKind.PointerMove:
                foreach (var held in tracks)
                    if (held.Id == e.PointerId && !held.IsOver)
                        Follow(held, e.Position, clock);
                break;
        }
    }

    /// <summary>Whether a pointer was pressed in this frame. Its moves then wait a frame, so that quick swipes keep their start.</summary>
    static bool WasPressedNow(int id)
    {
        foreach (var track in tracks)
            if (track.Id == id && track.Phase == TouchPhase.Began)
                return true;
        return false;
    }

    static void Press(in InputEvent e, double clock)
    {
        var track = spare.Count > 0 ? spare[^1] : new PointerTrack();
        if (spare.Count > 0) spare.RemoveAt(spare.Count - 1);
        var key = e.PointerId * 4 + (int)e.Button;
        var taps = 1;
        if (lastTaps.TryGetValue(key, out var last) && clock - last.Time <= TapSeconds && Vector2.Distance(last.Position, e.Position) <= TapDistance)
            taps = last.Count + 1;
        lastTaps[key] = (clock, e.Position, taps);
        (track.Id, track.Button, track.Phase, track.ChangedNow) = (e.PointerId, e.Button, TouchPhase.Began, true);
        (track.Position, track.Delta, track.DeltaTime, track.TapCount) = (e.Position, default, ShortestTime, taps);
        (track.PressTime, track.EventTime) = (clock, clock);
        tracks.Add(track);
    }

    static void Follow(PointerTrack track, Vector2 position, double clock)
    {
        if (position == track.Position) return;
        track.Delta += position - track.Position;
        track.Position = position;
        // Several moves in one frame count as one.
        if (track.EventTime < clock) track.DeltaTime = Math.Max((float)(clock - track.EventTime), ShortestTime);
        track.EventTime = clock;
        if (track.Phase == TouchPhase.Stationary) track.Phase = TouchPhase.Moved;
    }

    static PointerTrack? FindTrack(int id, PointerButton button)
    {
        foreach (var track in tracks)
            if (track.Id == id && track.Button == button)
                return track;
        return null;
    }
}
