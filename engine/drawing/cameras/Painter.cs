using System.Collections.Concurrent;
using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>Lets all cameras draw, and sends what they collected to the graphics device, in one go a frame.</summary>
internal static class Painter
{
    static readonly DrawList list = new();
    static readonly List<Camera> cameras = [];
    static readonly ConcurrentQueue<(int Texture, int Target)> unused = new();
    static readonly HeadlessDevice none = new();

    static ShaderProgram? program;
    static Material? material;
    static MaterialPropertyBlock? block;

    static IDrawDevice device = none;

    public static IDrawDevice Device
    {
        get => device;
        set
        {
            if (ReferenceEquals(device, value)) return;
            device = value;
            DeviceNumber++;
            list.Clear();
            unused.Clear();
        }
    }

    /// <summary>Goes up with each new device, as pictures and shaders have to be sent to it again.</summary>
    public static int DeviceNumber { get; private set; }

    public static void ForgetDevice() => Device = none;

    /// <summary>Whether pictures show their finer copy: on a graphics card, in a window so large that they look soft otherwise.</summary>
    public static bool WantsFinePictures => Screen.Height > 1080 && !Device.IsSoftware;

    /// <summary>When true, a frame is drawn only once somebody reads its pixels.</summary>
    public static bool DrawsOnRequest { get; set; }

    /// <summary>True while this frame has not been drawn, since nobody has asked for its pixels.</summary>
    public static bool IsOwedFrame { get; private set; }

    public static void DrawFrame()
    {
        while (unused.TryDequeue(out var old))
        {
            if (old.Target != 0) Device.FreeTarget(old.Target);
            if (old.Texture != 0) Device.FreeTexture(old.Texture);
        }
        (FrameStats.DrawCalls, FrameStats.Vertices, FrameStats.GraphicsMs, FrameStats.GraphicsWorkMs) = (0, 0, 0, 0);
        IsOwedFrame = DrawsOnRequest;
        if (Device.IsWatched && !IsOwedFrame) DrawCameras();
    }

    /// <summary>Draws all cameras, the lowest depth first, then what developers write over everything.</summary>
    static void DrawCameras()
    {
        cameras.Clear();
        foreach (var camera in Camera.AllEnabled) cameras.Add(camera);
        var isWindowCleared = false;
        for (var i = 1; i < cameras.Count; i++)
            for (var j = i; j > 0 && cameras[j - 1].Depth > cameras[j].Depth; j--)
                (cameras[j - 1], cameras[j]) = (cameras[j], cameras[j - 1]);
        foreach (var camera in cameras)
        {
            if (!camera || !camera.IsActiveAndEnabled) continue;
            if (!isWindowCleared && !camera.Target) Clear(null, Color.Black);
            isWindowCleared |= !camera.Target;
            camera.Draw(list);
        }
        if (!isWindowCleared) Clear(null, Color.Black);
        Overlay.Draw(list);
        Flush();
        DrawTree.ReportSeen();
    }

    /// <summary>Sends what was collected to the device now, for code that wants to read or change something next.</summary>
    public static void Flush()
    {
        if (list.PassCount == 0) return;
        list.Close();
        var began = Stopwatch.GetTimestamp();
        var worked = Time.ThreadMilliseconds;
        Device.Fill(list.Vertices, list.Indices);
        FrameStats.Vertices += list.Vertices.Length;
        for (var i = 0; i < list.PassCount; i++)
        {
            ref readonly var pass = ref list.Passes[i];
            // Clearing costs as much as a layer over the whole picture, so it is left out when the next pass clears the same picture.
            if (pass.BatchCount == 0 && i + 1 < list.PassCount && list.Passes[i + 1] is { ClearTo: not null } next && ReferenceEquals(next.Target, pass.Target)) continue;
            Device.Begin(pass.Target ? pass.Target!.ReadyTarget(Device) : 0, pass.Width, pass.Height);
            if (pass.ClearTo is { } color) Device.Clear(color);
            (program, material, block) = (null, null, null);
            foreach (ref readonly var batch in list.Batches.Slice(pass.FirstBatch, pass.BatchCount)) Draw(pass, batch);
        }
        FrameStats.GraphicsMs += (float)Stopwatch.GetElapsedTime(began).TotalMilliseconds;
        FrameStats.GraphicsWorkMs += (float)(Time.ThreadMilliseconds - worked);
        list.Clear();
    }

    /// <summary>Compiles a program of the shader by drawing nothing with it, as some cards and the processor compile only at the first use.</summary>
    public static void Prepare(Shader shader, bool masked = false, bool mixesPages = false, RenderTexture? target = null)
    {
        if (!Device.IsWatched || DrawsOnRequest) return;
        Device.Fill(new DrawVertex[3], [0, 1, 2]);
        Device.Begin(target ? target!.ReadyTarget(Device) : 0, width: 1, height: 1);
        (program, material, block) = (null, null, null);
        Draw(new() { Width = 1, Height = 1, ToClip = Matrix3x2.Identity }, new()
        {
            Material = new(shader), PageCount = mixesPages ? 2 : 1, Shape = masked ? new() : null, Clip = DrawLook.NoClip, IndexCount = 3,
        });
    }

    public static void Render(Camera camera) => camera.Draw(list);

    /// <summary>Begins to draw a picture, or a part of one, outside of cameras.</summary>
    public static DrawList Begin(RenderTexture? target, Matrix3x2 toClip, Color? clearTo = null)
    {
        var (width, height) = target ? (target!.Width, target.Height) : (Screen.Width, Screen.Height);
        list.BeginPass(new() { Target = target, Width = width, Height = height, ToClip = toClip, ClearTo = clearTo });
        return list;
    }

    public static void Clear(RenderTexture? target, Color color)
    {
        Begin(target, Matrix3x2.Identity, color);
        list.EndPass();
    }

    /// <summary>Reads pixels of a picture or, with null, of the screen; not premultiplied, the lowest row first.</summary>
    public static void ReadPixels(RenderTexture? target, PixelRect part, Span<Color32> pixels)
    {
        ReadPremultiplied(target, part, MemoryMarshal.AsBytes(pixels));
        if (target) PictureCodec.Unpremultiply(pixels);
    }

    /// <summary>Reads pixels as textures have them on the graphics card.</summary>
    public static void ReadPremultiplied(RenderTexture? target, PixelRect part, Span<byte> pixels)
    {
        if (!target && IsOwedFrame)
        {
            IsOwedFrame = false;
            DrawCameras();
        }
        Flush();
        Device.ReadPixels(target ? target!.ReadyTarget(Device) : 0, part, pixels);
        if (target) return;
        foreach (ref var pixel in MemoryMarshal.Cast<byte, Color32>(pixels)) pixel.a = 255;
    }

    /// <summary>Reads the pixels of a texture that has no copy in memory.</summary>
    public static void ReadTexture(Texture texture, Span<Color32> pixels)
    {
        var target = Device.CreateTarget(texture.Ready(Device));
        Device.ReadPixels(target, new(0, 0, texture.Width, texture.Height), MemoryMarshal.AsBytes(pixels));
        Device.FreeTarget(target);
        PictureCodec.Unpremultiply(pixels);
    }

    /// <summary>Frees a texture or target at the next frame, since finalizers run on threads that may not use the device.</summary>
    public static void FreeLater(int texture, int target) => unused.Enqueue((texture, target));

    static void Draw(in DrawPass pass, in DrawBatch batch)
    {
        var next = batch.Material.Shader.Program(Device, batch.Material.Variant, masked: batch.Shape is not null, mixesPages: batch.PageCount > 1);
        if (!ReferenceEquals(next, program))
        {
            (program, material, block) = (next, null, null);
            Device.UseProgram(next.Number);
            Device.SetUniform(next.ViewX, new(pass.ToClip.M11, pass.ToClip.M21, pass.ToClip.M31, 0), 4);
            Device.SetUniform(next.ViewY, new(pass.ToClip.M12, pass.ToClip.M22, pass.ToClip.M32, 0), 4);
            Device.SetUniform(next.Time, new(Time.Now, 0, 0, 0), 1);
            Device.SetUniform(next.ScreenRatio, new((float)pass.Height / pass.Width, 0, 0, 0), 1);
        }
        var slot = 1;
        if (!ReferenceEquals(material, batch.Material) || !ReferenceEquals(block, batch.Block))
        {
            (material, block) = (batch.Material, batch.Block);
            Device.SetBlending(material.Blending);
            SetProperties(next, material, block, ref slot);
        }
        else slot += next.TextureCount;
        if (batch.Shape is { } shape) SetShape(next, shape, slot);

        // Unused slots, too: what others left there would make a new mixture of kinds (see PictureMemory).
        for (var i = 0; batch.PageCount > 1 && i < DrawBatch.MostPages - 1; i++)
            Device.BindTexture(next.FurtherPages[i], ShaderProgram.SecondPageSlot + i, (batch.Pages[i + 1] ?? Texture2D.White).Ready(Device));
        Device.BindTexture(next.MainTex, 0, (batch.Pages[0] ?? Texture2D.White).Ready(Device));
        Device.SetClip(PixelsOf(pass, batch.Clip));
        Device.Draw(batch.BaseVertex, batch.FirstIndex, batch.IndexCount);
        FrameStats.DrawCalls++;
    }

    static void SetProperties(ShaderProgram program, Material material, MaterialPropertyBlock? block, ref int slot)
    {
        var properties = material.Shader.Properties;
        for (var i = 0; i < properties.Count; i++)
        {
            var property = properties[i];
            var location = program.Locations[i];
            if (location < 0) continue;
            Texture? texture = null;
            if (block is null || !block.Sheet.TryGet(property.Id, out var value, out texture))
                if (!material.Sheet.TryGet(property.Id, out value, out texture))
                    value = property.Default;
            if (property.Kind == ShaderPropertyKind.Texture) Device.BindTexture(location, slot++, (texture.OrNull() ?? Texture2D.White).Ready(Device));
            else Device.SetUniform(location, value, property.Kind is ShaderPropertyKind.Float or ShaderPropertyKind.Int ? 1 : 4);
        }
    }

    static void SetShape(ShaderProgram program, ShapeClip shape, int slot)
    {
        Device.BindTexture(program.MaskTex, slot, (shape.Texture.OrNull() ?? Texture2D.White).Ready(Device));
        Device.SetUniform(program.MaskX, new(shape.ToPicture.M11, shape.ToPicture.M21, shape.ToPicture.M31, 0), 4);
        Device.SetUniform(program.MaskY, new(shape.ToPicture.M12, shape.ToPicture.M22, shape.ToPicture.M32, 0), 4);
        Device.SetUniform(program.MaskRect, new(shape.UV.x, shape.UV.y, shape.UV.width, shape.UV.height), 4);
        Device.SetUniform(program.MaskThreshold, new(shape.Threshold, 0, 0, 0), 1);
    }

    static PixelRect? PixelsOf(in DrawPass pass, Rect world)
    {
        if (world == DrawLook.NoClip) return null;
        var size = new Vector2(pass.Width, pass.Height);
        var (a, b) = (ToPixels(world.Min, pass.ToClip, size), ToPixels(world.Max, pass.ToClip, size));
        var (c, d) = (ToPixels(new(world.x, world.yMax), pass.ToClip, size), ToPixels(new(world.xMax, world.y), pass.ToClip, size));
        var (min, max) = (Vector2.Min(Vector2.Min(a, b), Vector2.Min(c, d)), Vector2.Max(Vector2.Max(a, b), Vector2.Max(c, d)));
        var (left, low) = ((int)MathF.Round(min.X), (int)MathF.Round(min.Y));
        return new(left, low, Math.Max(0, (int)MathF.Round(max.X) - left), Math.Max(0, (int)MathF.Round(max.Y) - low));

        static Vector2 ToPixels(Vector2 point, in Matrix3x2 toClip, Vector2 size) =>
            Vector2.Clamp((Vector2.Transform(point, toClip) * 0.5f + new Vector2(0.5f)) * size, Vector2.Zero, size);
    }
}
