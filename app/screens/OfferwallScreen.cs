/*
 * Shows either the task or the note that it is done, as the Offerwall object says. The screen
 * keeps no state of its own: the buttons call the wall, and the base's Update sees from
 * wall.IsOpen when to fade in or out.
 */
using Services;
using Varnok;

namespace Tessaly;

/// <summary>Shows the offerwall with its one task.</summary>
sealed class OfferwallScreen(Offerwall wall) : OutsideScreen
{
    [SceneObject("UIRoot/OfferwallCanvas/Task")] readonly RectTransform taskTr = null!;
    [SceneObject("UIRoot/OfferwallCanvas/Task/Words")] readonly Text taskText = null!;
    [SceneObject("UIRoot/OfferwallCanvas/Done")] readonly RectTransform doneTr = null!;

    public override bool IsOpen => wall.IsOpen;

    [SceneObject("UIRoot/OfferwallCanvas")] protected override CanvasGroup Group { get; set; } = null!;

    public override void Close()
    {
        SoundModule.PlaySound("ButtonClick");
        wall.Close();
    }

    protected override void OnOpened() => TextExForLocalize.SetLocalizedFormatText(taskText, "offerwall_task", Offerwall.COINS);

    protected override void Refresh()
    {
        // Exactly one of the two is visible. Both are set in each open frame, so a task that gets
        // done while the screen is open switches them without a new opening.
        taskTr.SetActive(!wall.IsDoneToday);
        doneTr.SetActive(wall.IsDoneToday);
    }

    [Handler("OfferwallCanvas/WatchButton")]
    void Handler_Watch(InputAssistant.Clicked msg)
    {
        SoundModule.PlaySound("ButtonClick");
        wall.BeginTask();
    }

    [Handler("OfferwallCanvas/OkButton")]
    void Handler_Ok(InputAssistant.Clicked msg) => Close();
}
