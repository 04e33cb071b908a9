namespace Varnok;

/// <summary>A progress bar with its percentage, a line of text and a spool that turns at the end of the thread.</summary>
public class LoadingBar : UIComponent
{
    /// <summary>How fast the spool turns, in degrees per second; negative for clockwise.</summary>
    const float SPOOL_TURN = -540;

    public Slider Bar = null!;
    public Text PercentText = null!;
    public Text MessageText = null!;
    public RectTransform Spool = null!;

    int shownPercent = -1;

    /// <summary>The progress from 0 to 100.</summary>
    public float Percent
    {
        get;
        internal set
        {
            field = value;
            Bar.SetQuietly(value / 100);
            if (shownPercent == (int)value) return;
            shownPercent = (int)value;
            PercentText.Value = $"{shownPercent}%";
        }
    }

    public string Message { set => TextExForLocalize.SetText(MessageText, value); }

    protected override void OnUpdate() => Spool.LocalEuler = new(0, 0, Time.Now * SPOOL_TURN % 360);
}
