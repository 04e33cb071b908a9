namespace Engine;

public class ProgressBar : UIComponent
{
    float current;
    Text? label;
    int shownPercent = -1;

    /// <summary>How much of the bar is filled, from 0 to 1.</summary>
    public float Value
    {
        get => current;
        set
        {
            current = float.IsNaN(value) ? 0 : Math.Clamp(value, 0, 1);
            Show();
        }
    }

    public Image? Fill
    {
        get;
        set
        {
            field = value;
            Show();
        }
    }

    /// <summary>The text that shows the value in whole percents.</summary>
    public Text? Label
    {
        get => label;
        set
        {
            (label, shownPercent) = (value, -1);
            Show();
        }
    }

    /// <summary>Shows the value again, since the label may have got its text after this component.</summary>
    internal override void SwitchedOn()
    {
        base.SwitchedOn();
        shownPercent = -1;
        Show();
    }

    void Show()
    {
        if (Fill) Filling.Show(Fill!.RectTr, current);
        var percent = (int)(current * 100);
        if (!label || percent == shownPercent) return;
        shownPercent = percent;
        label!.Value = $"{percent}%";
    }
}
