using System.Collections;

namespace Varnok;

/// <summary>Alpha's scratch module for a run-time library: F9 asks the server to restore purchases.</summary>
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
