using System.Collections;

namespace Varnok;

// The part of the module that tells the player why there is no connection to the server.
public partial class ConnectionModule
{
    const float FAILURE_DIALOG_Y = 50;

    /// <summary>The year that the server uses for a block without an end.</summary>
    const int ENDLESS_BLOCK_YEAR = 2050;
    const int BLOCK_REASON_COUNT = 6;

    /// <summary>Tells the player about a failed connection, on top of any dialog, as those behind may wait for the login.</summary>
    public static Dialog ShowNetworkFailedDialog(FailReason r)
    {
        ReportConnectionProblem(r);
        var dialog = TemplateDialog.Show("UI/DisconnectDialog", DialogOptions.AutoCloseChildDialog);
        dialog.Tr.AnchoredPosition = dialog.Tr.AnchoredPosition with { Y = FAILURE_DIALOG_Y };
        var code = $"{(int)r}{(r == FailReason.LuskLoginFailed ? LastLuskCode : "")}";
        var text = r == FailReason.IsMaintenance ? I18N.GetText("desc_maintenance") : $"{I18N.GetText("desc_checkNetwork3")} (CODE:{code})";
        TextExForLocalize.SetText(dialog.Tr.FindChildByName<Text>("DescText")!, text);
        return dialog;
    }

    public static void ReportConnectionProblem(FailReason reason) =>
        ITrackingService.Current?.CustomEvent("ConnectionFailed", new Dictionary<string, object> { ["Reason"] = reason.ToString() });

    /// <summary>Asks the player to update the game, and opens the store on "yes".</summary>
    public static IEnumerator AskForUpdate(string textId)
    {
        var question = BasicDialog.Show("", I18N.GetText(textId), I18N.GetText("btn_yes"), I18N.GetText("btn_later"), DialogOptions.AutoCloseChildDialog);
        yield return question.WaitForClose();
        if (question.IsConfirmed) Application.OpenAddress(AppKey.STORE_PAGE);
    }

    static IEnumerator ExplainFailure() => (GameSystem.FindModule<LuskModule>(), GameSystem.FindModule<ConnectionModule>()) switch
    {
        (null, _) => Tell(FailReason.LuskModuleNotFound),
        ({ IsLogined: false }, _) => Tell(FailReason.LuskLoginFailed),
        ({ IsMaintenance: true }, _) => Tell(FailReason.IsMaintenance),
        (_, { block: { } block }) => TellOfBlock(block),
        (_, { IsUpdateRequired: true }) => AskForUpdate("desc_needUpdateClient"),
        _ => Tell(FailReason.ServerLoginFailed),
    };

    static IEnumerator Tell(FailReason reason) => ShowNetworkFailedDialog(reason).WaitForClose();

    static IEnumerator TellOfBlock(ServerModule.Closed block)
    {
        var text = block.BlockEndDateUtc.Year == ENDLESS_BLOCK_YEAR
            ? I18N.GetText("dialog_restrict_forever")
            : I18N.GetFormatText("dialog_restrict", (int)((block.BlockEndDateUtc - TimeModule.UtcNow()).TotalDays + 1));
        if (int.TryParse(block.BlockReason, out var reason) && reason is >= 1 and <= BLOCK_REASON_COUNT) text += "\n" + I18N.GetText("desc_restrictReason" + reason);
        yield return BasicDialog.Wait(text, I18N.GetText("btn_ok"), DialogOptions.AutoCloseChildDialog);
        new AppStateModule.ExitCall { ForceToReturnTitle = true }.Dispatch();
    }
}
