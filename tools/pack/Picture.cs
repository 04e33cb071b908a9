using System.Globalization;
using System.Xml;
using SkiaSharp;
using Svg.Skia;

namespace Packing;

/// <summary>A drawing or photograph of the content tree, with the settings that its file contains.</summary>
sealed class Picture
{
    readonly string file;

    public string Path { get; }

    /// <summary>The size in pixels of the original; <see cref="Origin"/> is the point at which the drawing starts.</summary>
    public Vector2 Size { get; private set; }
    public Vector2 Origin { get; private set; }
    public Vector2 Pivot { get; private set; } = new(0.5f);
    public Vector4 Border { get; private set; }
    public bool TileEdges { get; private set; }
    public PageWrap Wrap { get; private set; }

    /// <summary>The size on the page. It is in whole pixels, so that edges along the drawing's border stay sharp.</summary>
    public int Width { get; }
    public int Height { get; }

    public Picture(string content, ContentFile source, FolderSettings settings)
    {
        file = System.IO.Path.Combine(content, source.Name);
        Path = source.Path;
        var density = source.Extension == ".svg" ? ReadDrawing(source.Name) ?? settings.Density : ReadPhotograph(source.Name);
        Width = Math.Max(1, (int)MathF.Round(Size.X * density));
        Height = Math.Max(1, (int)MathF.Round(Size.Y * density));
    }

    float? ReadDrawing(string name)
    {
        try
        {
            using var reader = XmlReader.Create(file, new() { DtdProcessing = DtdProcessing.Ignore });
            reader.MoveToContent();
            var box = Numbers(reader, "viewBox", 4);
            Size = new(Numbers(reader, "width", 1)?[0] ?? box?[2] ?? 0, Numbers(reader, "height", 1)?[0] ?? box?[3] ?? 0);
            if (Size.X <= 0 || Size.Y <= 0)
                throw new FormatException("the drawing has no size");
            if (box != null)
                Origin = new(box[0], box[1]);
            if (Numbers(reader, "data-pivot", 2) is { } pivot)
                Pivot = new(pivot[0], pivot[1]);
            if (Numbers(reader, "data-border", 4) is [var left, var top, var right, var bottom])
                Border = new(left, bottom, right, top);
            TileEdges = reader.GetAttribute("data-edges") == "tile";
            Wrap = reader.GetAttribute("data-texture") is { } wrap ? Enum.Parse<PageWrap>(wrap, true) : PageWrap.Shared;
            return Numbers(reader, "data-density", 1)?[0];
        }
        catch (XmlException e)
        {
            throw new ContentException(name, e.LineNumber, e.Message);
        }
        catch (Exception e) when (e is FormatException or ArgumentException)
        {
            throw new ContentException(name, 1, e.Message);
        }
    }

    float ReadPhotograph(string name)
    {
        var info = SKBitmap.DecodeBounds(file);
        if (info.IsEmpty)
            throw new ContentException(name, 1, "not a picture");
        Size = new(info.Width, info.Height);
        return 1;
    }

    static float[]? Numbers(XmlReader reader, string attribute, int count)
    {
        if (reader.GetAttribute(attribute) is not { } text)
            return null;
        var numbers = text.Split([' ', ','], StringSplitOptions.RemoveEmptyEntries)
            .Select(part => float.Parse(part.EndsWith("px", StringComparison.Ordinal) ? part[..^2] : part, CultureInfo.InvariantCulture)).ToArray();
        return numbers.Length == count ? numbers : throw new FormatException($"{attribute} needs {count} numbers");
    }

    /// <summary>Draws the picture, as rows of red, green, blue and alpha, multiplied by alpha.</summary>
    /// <param name="scale">How many pixels across are drawn for each one on the page.</param>
    public byte[] Draw(int scale = 1)
    {
        var (width, height) = (Width * scale, Height * scale);
        using var bitmap = new SKBitmap(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul));
        using var canvas = new SKCanvas(bitmap);
        canvas.Clear();
        if (System.IO.Path.GetExtension(file) == ".svg")
        {
            using var svg = new SKSvg();
            var drawing = svg.Load(file) ?? throw new ContentException(Path + ".svg", 1, "cannot be drawn");
            canvas.Scale(width / drawing.CullRect.Width, height / drawing.CullRect.Height);
            canvas.DrawPicture(drawing, -drawing.CullRect.Left, -drawing.CullRect.Top);
        }
        else
        {
            using var photograph = SKImage.FromEncodedData(file);
            canvas.DrawImage(photograph, new SKRect(0, 0, width, height), new SKSamplingOptions(SKFilterMode.Linear));
        }
        canvas.Flush();
        return bitmap.Bytes;
    }
}
