/*
 * Takes the player out of the photo studio when the button is clicked. The handler filters and
 * sounds the click, then waits for ProcessButtonClicked, which asks the event module to leave for
 * the last region.
 */
using System.Collections;

namespace Varnok;

/// <summary>The button that leads from the photo studio back to the region where the player came from.</summary>
public class BackMenu : BottomMenuEntity
{
    const string PATH = "UIRoot/TownMenuCanvas/Back";

    [SceneObject(PATH)] public override RectTransform RectTr { get; set; } = null!;
    [SceneObject(PATH)] public override Button Button { get; set; } = null!;

    [Injection] readonly TownModule townModule = null!;
    [Injection] readonly NonstopEventModule nonstopEventModule = null!;

    public override MenuType MenuType => MenuType.Back;

    IEnumerator ProcessButtonClicked()
    {
        // Outside the studio there is nothing to leave, so the click only logs the current region.
        if (nonstopEventModule.IsInStudio) yield return nonstopEventModule.ExitFromEventRegion(keepExternalState: false, backToLastRegion: true);
        else EngineConsole.Info("유효하지 않은 지역에서 Back 버튼이 클릭되었습니다. Region ID = " + townModule.CurrentRegionId);
    }

    [Handler("TownMenuCanvas/Back", ChoreScheme.SingleManaged)]
    IEnumerator Handler(InputAssistant.Clicked msg)
    {
        // Checked before the sound, so that a click on a hidden button has no effect at all.
        if (!IsVisible) yield break;
        SoundModule.PlaySound("ButtonClick");
        yield return ProcessButtonClicked();
    }
}
