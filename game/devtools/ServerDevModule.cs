using System.Collections;

namespace Varnok;

/// <summary>Asks the server for what developer commands want of the account, and brings both copies of the inventory up to date.</summary>
public class ServerDevModule : Module
{
    [Injection] readonly InventoryModule inventory = null!;

    public class DevAddItemReq : SuccessRequestBase
    {
        public ServerItem? Item;
    }

    /// <summary>Fails for what is not counted, such as lives and costumes.</summary>
    public class DevSetItemReq : SuccessRequestBase
    {
        public ServerItem? Item;
    }

    public class DevSetStageReq : SuccessRequestBase
    {
        public int StageNumber;
    }

    /// <summary>Changes nothing here: the next login brings the fresh record.</summary>
    public class DevResetPlayRecordReq : SuccessRequestBase;

    [RequestHandler]
    IEnumerator Handler(DevAddItemReq req) => Forward(req, new Protocol.DevAddItemReq { Item = req.Item }, reply => TakeTotals(reply.TotalItems));

    [RequestHandler]
    IEnumerator Handler(DevSetItemReq req)
    {
        if (req.Item is not { } item || !ServerItemTypeUtil.IsStackable(item.Type)) req.ReplyResult(false);
        else yield return Forward(req, new Protocol.DevSetItemReq { Item = item }, reply => TakeTotals(reply.TotalItems));
    }

    [RequestHandler]
    IEnumerator Handler(DevSetStageReq req)
    {
        if (req.StageNumber < 1)
        {
            LogSystem.Error("ServerDevModule.Handler(): Invalid value: " + req.StageNumber);
            req.ReplyResult(false);
            yield break;
        }
        yield return Forward(req, new Protocol.DevSetStageReq { StageNumber = req.StageNumber }, _ =>
        {
            inventory.Server.StageNumber = req.StageNumber;
            inventory.CopyServerToClient();
        });
    }

    [RequestHandler]
    IEnumerator Handler(DevResetPlayRecordReq req) => Forward(req, new Protocol.DevResetPlayRecordReq());

    static IEnumerator Forward<T>(SuccessRequestBase req, T toServer, Action<T>? apply = null) where T : SuccessRequestBase
    {
        yield return ConnectionModule.AssureLoginOrExit(req);
        yield return WaitFor.Reply(toServer);
        if (toServer.Success) apply?.Invoke(toServer);
        req.ReplyResult(toServer.Success);
    }

    void TakeTotals(List<ServerItem>? totals)
    {
        inventory.Server.Set(totals);
        inventory.CopyServerToClient();
    }
}
