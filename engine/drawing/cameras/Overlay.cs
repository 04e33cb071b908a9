/*
 * Collects labels during a frame and draws them in one pass after all cameras. Label only stores
 * its arguments; Draw cuts each text to its room, builds a common mesh and empties the list.
 * Layout, mesh and glyph list are shared and reused, so labels are laid out one at a time.
 */
namespace Engine;

/// <summary>Writes plain lines of text over everything, for developers. Places are in pixels from the top left.</summary>
public static class Overlay
{
    const float LetterSize = 16;

    static readonly List<(Vector2 Place, string Text, Color Color, float Room)> labels = [];
    static readonly List<Glyph> glyphs = [];
    static readonly MeshBuilder mesh = new();
    static readonly TextLayout layout = new();

    /// <summary>Writes a line for this frame only. A line that is wider than <paramref name="room"/> loses its end.</summary>
    public static void Label(float x, float y, string text, Color color, float room = float.MaxValue)
    {
        if (Painter.Device.IsWatched && text.Length > 0) labels.Add((new(x, y), text, color, room));
    }

    internal static void Draw(DrawList list)
    {
        FramePasses.Overlay.Run();
        if (labels.Count == 0) return;
        // These glyphs belong to the previous drawing. They are kept until now because the list is
        // sent to the device only after Draw returns.
        foreach (var glyph in glyphs) GlyphAtlas.Release(glyph);
        glyphs.Clear();

        var (width, height) = (Screen.Width, Screen.Height);
        var pass = Matrix3x2.CreateScale(2f / width, 2f / height) * Matrix3x2.CreateTranslation(-1, -1);
        list.BeginPass(new() { Width = width, Height = height, ToClip = pass });
        mesh.Clear();
        foreach (var (place, text, color, room) in labels)
        {
            Fit(text, room);
            // Labels count from the top, the pass from the bottom: in a window 600 high, a text 20
            // high at y = 10 starts at 570.
            var rect = new Rect(place.X, height - place.Y - layout.Size.Y, width, layout.Size.Y);
            var topLeft = TextPlace.Of(layout, rect, TextAlign.UpperLeft, byInk: false, cut: false);
            var brush = new TextBrush(mesh, layout, topLeft, new(1, default), glyphs);
            brush.DrawRims(new(0, 0, 0, color.a), 2, open: true);
            brush.DrawLetters(color, own: false);
        }
        list.Add(mesh, Matrix4x4.Identity);
        list.EndPass();
        labels.Clear();
    }

    /// <summary>
    /// Leaves its result in the shared layout. Cuts in proportion, so 40 letters 200 wide become 20
    /// for a room of 100, and by at least one letter a round, so the loop ends.
    /// </summary>
    static void Fit(string text, float room)
    {
        while (true)
        {
            layout.Fill(text, new(Font.Standard, LetterSize, FontStyle.Normal, Width: 0, RichText: false, LineSpacing: 1));
            if (layout.Size.X <= room || text.Length == 0) return;
            text = text[..Math.Clamp((int)(text.Length * room / layout.Size.X), 0, text.Length - 1)];
        }
    }
}
