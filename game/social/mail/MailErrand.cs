using System.Collections;

namespace Varnok;

/// <summary>
/// Logs in if need be and sends requests of the <see cref="MailModule"/> one after the other, until one fails; input is blocked meanwhile.
/// It is a chore of its own, so input comes back whatever becomes of the screen that waits for it.
/// </summary>
sealed class MailErrand(params SuccessRequestBase[] requests) : ChoreBase
{
    readonly InputHold input = new();

    public bool Success { get; private set; }

    /// <summary>A request has failed. A login that fails does not count: it tells the player itself.</summary>
    public bool IsRefused { get; private set; }

    /// <summary>Shows a notice and waits until it has closed.</summary>
    public static IEnumerator Tell([Names(NameKind.Text)] string textId) =>
        BasicDialog.Wait(I18N.GetText(textId), I18N.GetText("btn_ok"), DialogOptions.AutoCloseChildDialog);

    protected override IEnumerator Start()
    {
        var login = ConnectionModule.WaitForLoginReturn(allowInputIfSuccess: false);
        yield return login;
        if (!login.Value) yield break;
        input.Take(isSeen: true);
        foreach (var request in requests)
        {
            yield return WaitFor.Reply(request);
            IsRefused = !request.Success;
            if (IsRefused) break;
        }
        Success = !IsRefused;
    }

    protected override void End(Chore chore) => input.Release();
}
