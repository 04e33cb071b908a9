/*
 * Describes a bar by its fill image and label, either of which may be null.
 */
namespace Engine;

public class ProgressBar : UIComponent
{
    /// <summary>0 to 1.</summary>
    public float Value { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }
    public Image? Fill { get; set; }
    public Text? Label { get; set; }
}
