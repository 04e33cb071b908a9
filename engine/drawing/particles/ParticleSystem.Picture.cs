/*
 * Turns the live particles into textured quads for the draw list. AddTo splits them into runs that
 * share a texture, AddRange asks the list for the corners of a run, and Place fills in four
 * corners for each particle. Nothing here changes a particle: size, colour and stretch over its
 * life are worked out anew from its age at each draw. A soft dot, made at first need and shared by
 * all systems, stands in where a sprite is missing.
 */
namespace Engine;

public sealed partial class ParticleSystem
{
    static Sprite? dot;

    private protected override void AddTo(DrawList list)
    {
        if (count == 0) return;
        var place = CurrentPlace;
        if (Sprites.Count <= 1)
        {
            AddRange(list, 0, count, Sprites.Count == 1 && Sprites[0] ? Sprites[0] : Dot, place);
            return;
        }
        for (var first = 0; first < count;)
        {
            // Only neighbours are joined, which keeps the drawing order: textures A, A, B, A make
            // three runs.
            var sprite = SpriteOf(first);
            var end = first + 1;
            while (end < count && ReferenceEquals(SpriteOf(end).Texture, sprite.Texture)) end++;
            AddRange(list, first, end, null, place);
            first = end;
        }
    }

    /// <summary>Draws particles whose sprites lie on one texture. The sprite of all of them, or null when each has its own.</summary>
    void AddRange(DrawList list, int first, int end, Sprite? single, in FlatPlace place)
    {
        var corners = list.AddQuads(end - first, (single ?? SpriteOf(first)).Texture, SharedMaterial, Block);
        // The list may hand out fewer corners than asked for; particles beyond them are left out.
        end = Math.Min(end, first + corners.Length / 4);
        for (var i = first; i < end; i++) Place(particles[i], single ?? SpriteOf(i), place, corners.Slice((i - first) * 4, 4));
    }

    void Place(in Particle particle, Sprite sprite, in FlatPlace place, Span<DrawVertex> corners)
    {
        var done = particle.Age / particle.Life;
        var size = particle.Size * (SizeOverLife?.Evaluate(done) ?? 1);
        var (position, velocity, turn) = (particle.Position, particle.Velocity, particle.Turn);
        // World particles got the node's turn and scale at birth, so applying them to those again
        // would count them twice.
        if (LocalSpace) (position, velocity, turn, size) = (place.ToWorld(position), place.Turned(velocity) * place.Scale, turn + place.Angle, size * place.Scale);

        var (sin, cos) = turn == 0 ? (0, 1) : MathF.SinCos(turn);
        var up = new Vector2(-sin, cos) * (size / 2);
        // Both vectors are half extents. For a sprite of 200 by 100 pixels and a size of 1, up is
        // 0.5 long and right is 1.
        var right = new Vector2(up.Y, -up.X) * (sprite.Rect.width / sprite.Rect.height);
        // A stretched particle points along its flight and ignores its turn. With a size of 1, a
        // speed of 10 and a stretch of 0.1 it becomes 2 long, at its old width. One that hardly
        // moves has no direction and stays as it is.
        if (Stretch > 0 && velocity.LengthSquared() > 1e-8f)
        {
            var speed = velocity.Length();
            var along = velocity / speed;
            (up, right) = (along * ((size + speed * Stretch) / 2), new Vector2(along.Y, -along.X) * right.Length());
        }

        // A newborn may already be older than its life, as Fly drops it only in the next step; the
        // share is therefore held below 1.
        Color32 color = ColorOverLife is null ? particle.Color : particle.Color * ColorOverLife.Evaluate(MathF.Min(done, 0.9999f));
        // Must come before alpha is cleared below, or the colour would be multiplied by 0.
        color = color.Premultiplied();
        // Without alpha a colour is added and covers nothing, so both kinds of particles can share one draw call.
        if (Blend == ParticleBlend.Additive) color.a = 0;

        var uv = sprite.UV;
        // The corners run from the lower left over the upper left and upper right to the lower
        // right.
        corners[3] = new(position + right - up, color, new(uv.xMax, uv.y), new(1, 0));
        corners[2] = new(position + right + up, color, new(uv.xMax, uv.yMax), new(1, 1));
        corners[1] = new(position - right + up, color, new(uv.x, uv.yMax), new(0, 1));
        corners[0] = new(position - right - up, color, new(uv.x, uv.y), new(0, 0));
    }

    Sprite SpriteOf(int particle)
    {
        var index = particles[particle].Sprite;
        // The number was drawn at birth, so it may lie past the end if the list has become shorter
        // since.
        return index < Sprites.Count && Sprites[index] ? Sprites[index] : Dot;
    }

    /// <summary>A soft white dot, for particles without a sprite.</summary>
    static Sprite Dot
    {
        get
        {
            if (dot) return dot!;
            const int size = 64;
            var pixels = new Color32[size * size];
            for (var i = 0; i < pixels.Length; i++)
            {
                // Measured from the middle of the pixel: 0 at the centre of the picture, 1 at the
                // middle of each edge and more in the corners, which the clamp makes clear.
                var away = Vector2.Distance(new(i % size + 0.5f, i / size + 0.5f), new(size / 2f)) / (size / 2f);
                var alpha = Math.Clamp(1 - away, 0, 1);
                // The curve is flat at both ends, so neither centre nor rim shows an edge; halfway
                // out, 0.5 gives 0.5, stored as 127.
                pixels[i] = new(255, 255, 255, (byte)(alpha * alpha * (3 - 2 * alpha) * 255));
            }
            var texture = new Texture2D(size, size) { Name = "Dot", HideFlags = HideFlags.KeepLoaded };
            texture.SetPixels(pixels);
            dot = Sprite.Create(texture, new(0, 0, size, size), new(0.5f, 0.5f));
            dot.HideFlags = HideFlags.KeepLoaded;
            return dot;
        }
    }
}
