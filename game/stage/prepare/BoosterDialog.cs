namespace Varnok;

/// <summary>A dialog about one booster or tool, with a button to accept and one to close it.</summary>
public abstract class BoosterDialog : Dialog
{
    /// <summary>The pictures of the boosters, in the order of the dialog before a stage, and then of the tools.</summary>
    static readonly string[] pictures = ["Booster1", "Booster2", "Booster3", "Eraser", "Scissors", "Hammer"];

    public int BoosterIndex { get; protected init; }

    protected string DescriptionId => $"booster_desc{BoosterIndex + 1}";

    protected override bool OnSetup(RectTransform parentTr)
    {
        if (!base.OnSetup(parentTr)) return false;
        Tr.FindChildByPath("Picture")!.ShowOnlyChild(pictures[BoosterIndex]);
        return true;
    }

    [Handler("./CloseButton")]
    void Handler_CloseButton(InputAssistant.Clicked msg) => CancelByButton(DialogCancelType.Cancel);
}
