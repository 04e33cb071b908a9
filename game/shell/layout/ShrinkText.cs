namespace Varnok;

/// <summary>Makes a text smaller until it fits into its rectangle.</summary>
public class ShrinkText : UIComponent
{
    public int FontSize = 26;
    public int FontSizeMin;

    Text? text;
    LayoutOption? layoutOption;

    protected override void OnEnable()
    {
        text = GetComponent<Text>();
        layoutOption = GetComponent<LayoutOption>();
        if (text == null) return;
        text.VerticesDirty += Shrink;
        Shrink();
    }

    protected override void OnDisable()
    {
        if (text) text.VerticesDirty -= Shrink;
    }

    protected override void OnRectChanged() => Shrink();

    void Shrink()
    {
        if (!text) return;
        // Changing the size counts as a change of the text and would call this method again.
        text.VerticesDirty -= Shrink;
        if (layoutOption is { AllowMaxHeight: false }) text.FontSize = FontSize;
        var width = layoutOption is { AllowMaxWidth: true } ? layoutOption.MaxWidth : RectTr.Rect.width;
        var height = layoutOption is { AllowMaxHeight: true } ? layoutOption.MaxHeight : RectTr.Rect.height;
        Apply(LargestFit(width, height));
        text.VerticesDirty += Shrink;
    }

    /// <summary>Finds the largest size that fits by halving the range, since smaller letters never need more height.</summary>
    int LargestFit(float width, float height)
    {
        var (fits, tooLarge) = (1, FontSize + 1);
        while (tooLarge - fits > 1)
        {
            // The full size is tried first, because most texts fit.
            var size = tooLarge > FontSize ? FontSize : (fits + tooLarge) / 2;
            if (TextMeasure.Size(text!.Value, text.Font, size, text.Style, width, text.RichText, text.LineSpacing).Y <= height) fits = size;
            else tooLarge = size;
        }
        return fits;
    }

    void Apply(int size)
    {
        text!.BestFit = false;
        if (text.Vertical != TextOverflow.RunOn && text.AlignByGeometry)
        {
            EngineConsole.Warning("<ShirnkText> Text의 Align By Geometry를 비활성화 했습니다. 해당 옵션을 사용하려면 먼저 Vertical Overflow의 값을 Overflow로 설정하십시오.");
            text.AlignByGeometry = false;
        }
        if (size != text.FontSize) text.FontSize = Math.Max(size, FontSizeMin);
    }
}
