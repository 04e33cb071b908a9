namespace Varnok;

/// <summary>A plainer dialog for a player without lives, which closes when a life arrives. Nothing shows it at present.</summary>
public class HeartShortageDialog : RefillDialog
{
    Heart.State heartState;

    public override string TemplateName => "UI/HeartShortageDialog";

    public static HeartShortageDialog Show(int goldPrice, DialogOptions options) => Show<HeartShortageDialog>(goldPrice, options);

    protected override void SetupDialog()
    {
        heartState = Heart.CurrentState;
        SetText("Content/TimeText", Heart.GetChargeRemainTimeString());
    }

    [Handler]
    void Handler(Heart.StateUpdated msg)
    {
        var now = Heart.CurrentState;
        if (now.Count == heartState.Count && now.InfiniteStatus == heartState.InfiniteStatus) SetupDialog();
        else Cancel(DialogCancelType.Cancel);
    }

    [Handler("./RequestButton")] void Handler_RequestButton(InputAssistant.Clicked msg) => CancelWith(HeartTransfer.Order.Request);
}
