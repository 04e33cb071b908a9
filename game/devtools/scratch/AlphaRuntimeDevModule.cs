using System.Collections;

namespace Varnok;

/// <summary>A developer's module for trying things out at run time. With this one, F9 asks the server to restore purchases.</summary>
public class AlphaRuntimeDevModule : Module
{
    [Handler(KeyCode.F9)]
    IEnumerator Handler(InputModule.KeyDowned msg)
    {
        var restore = new Protocol.RestoredPayReq();
        yield return WaitFor.Reply(restore);
        LogSystem.Info($"{restore.Success} / {restore.Result}");
    }
}
