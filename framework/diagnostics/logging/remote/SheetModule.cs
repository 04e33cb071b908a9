using System.Collections;

namespace Quorin;

/// <summary>Asks a spreadsheet on the web for the list of its tables, and logs the answer.</summary>
public class SheetModule : Module
{
    public abstract class RequestBase : Quorin.RequestBase
    {
        public bool Success;
    }

    public class GetTableListReq : RequestBase
    {
        public string Url = "";
    }

    [RequestHandler]
    IEnumerator Handler(GetTableListReq req)
    {
        using var request = EngineWebRequest.Get(req.Url);
        yield return WaitFor.WebRequest(request);
        req.Success = request.IsSuccess();
        if (req.Success) EngineConsole.Info(request.Text);
        GameSystem.Reply(req);
    }
}
