using System.Collections;

namespace Varnok;

/// <summary>
/// Logs in if necessary, and sends requests of the <see cref="MailModule"/> one after the other until one fails. Input is blocked
/// meanwhile. It is a chore of its own, so that input is allowed again even if the screen that waits for it has gone.
/// </summary>
sealed class MailErrand(params SuccessRequestBase[] requests) : ChoreBase
{
    readonly InputHold input = new();

    public bool Success { get; private set; }

    /// <summary>Whether a request has failed. A failed login doesn't count, because it tells the player itself.</summary>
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
