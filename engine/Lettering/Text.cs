namespace Engine;

[Flags]
public enum FontStyle { Normal, Bold, Italic }

public enum TextAlign { UpperLeft, UpperCenter, UpperRight, MiddleLeft, MiddleCenter, MiddleRight, LowerLeft, LowerCenter, LowerRight }
public enum TextOverflow { Wrap, RunOn, Cut }

/// <summary>Words of the interface.</summary>
public class Text : Graphic
{
    [Setting("text")] public string Value { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }
    public Font? Font { get; set; }

    /// <summary>In canvas units.</summary>
    public int FontSize { get; set; } = 24;
    public FontStyle Style { get; set; }
    public TextAlign Align { get; set; } = TextAlign.MiddleCenter;
    public float LineSpacing { get; set; } = 1;
    public bool RichText { get; set; } = true;
    public bool AlignByGeometry { get; set; }

    /// <summary>Wrap or RunOn.</summary>
    public TextOverflow Horizontal { get; set; }

    /// <summary>Cut or RunOn.</summary>
    public TextOverflow Vertical { get; set; } = TextOverflow.RunOn;

    /// <summary>Takes the largest size between the two limits at which the text fits.</summary>
    public bool BestFit { get; set; }
    public int MinSize { get; set; } = 10;
    public int MaxSize { get; set; } = 40;
    public float PixelsPerUnit => 1;

    protected internal override void Build(MeshBuilder mesh) => throw new NotImplementedException();
}
