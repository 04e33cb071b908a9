/*
 * SetActive stores the state and shows it at once; OnEnable applies the stored state again
 * whenever the component is enabled.
 */
namespace Varnok;

/// <summary>Shows one of two pictures, depending on whether it is active.</summary>
public class ImageSelector : UIComponent
{
    public Image? TargetImage;
    public Sprite? ActiveSprite, DeactiveSprite;
    public ImageType ActiveImageType, DeactiveImageType;

    [Setting("active")] bool active;

    public bool Active => active;

    public void SetActive(bool value)
    {
        // Stored even without a TargetImage, so one assigned later gets it at the next Show.
        active = value;
        Show();
    }

    protected override void OnEnable() => Show();

    void Show()
    {
        if (!TargetImage) return;
        TargetImage.Sprite = active ? ActiveSprite : DeactiveSprite;
        TargetImage.Type = active ? ActiveImageType : DeactiveImageType;
    }
}
