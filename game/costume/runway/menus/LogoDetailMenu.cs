/*
 * Keeps the chosen corner and sends it to the runway as a SetLogoCall, on each setup as well as on
 * a click, so the last choice holds when the menu is set up again.
 */
namespace Varnok;

/// <summary>The photo studio's menu that chooses the corner for the logo.</summary>
public class LogoDetailMenu : ScreenshotDetailMenu
{
    [SceneObject(BUTTONS + "/LogoButton/Image")] readonly Image selectedLogoImage = null!;

    /// <summary>
    /// Starts at the enum's first value, LeftDown.
    /// </summary>
    LogoType selectedLogo;

    /// <summary>The corners, clockwise.</summary>
    public enum LogoType { LeftDown, LeftUp, RightUp, RightDown }

    [TemplatePool("UI/LogoMenu", PANEL, "LogoMenu")] public override RectTransform MenuTr { get; set; } = null!;

    protected override string SelectedName => $"{selectedLogo}";

    public override void SetupMenu() => ChangeLogo(selectedLogo);

    protected override void ShowOnButton(Transform item) => selectedLogoImage.Sprite = PictureOf(item).Sprite;
    /// <summary>
    /// Items are named after the corners: "RightUp" gives RightUp, and a name that can't be parsed
    /// gives LeftDown.
    /// </summary>
    protected override void Choose(string itemName) => ChangeLogo(Enum.TryParse<LogoType>(itemName, out var type) ? type : LogoType.LeftDown);

    void ChangeLogo(LogoType type)
    {
        selectedLogo = type;
        new RunwayCanvasController.SetLogoCall { LogoType = type }.Dispatch();
        UpdateListItems(updateScroll: false);
    }

    [Handler("LogoItem")] void Handler(InputAssistant.Clicked msg) => Click(msg);
}
