using System.Collections;

namespace Varnok;

/// <summary>Lets the server change the account for developers' commands, and updates both copies of the inventory.</summary>
public class ServerDevModule : Module
{
    [Injection] readonly InventoryModule inventory = null!;

    public class DevAddItemReq : SuccessRequestBase
    {
        public ServerItem? Item;
    }

    /// <summary>Sets how many items of a kind the account has. Fails for kinds that aren't counted, such as lives and costumes.</summary>
    public class DevSetItemReq : SuccessRequestBase
    {
        public ServerItem? Item;
    }

    public class DevSetStageReq : SuccessRequestBase
    {
        public int StageNumber;
    }

    /// <summary>Makes the server forget which stages were played. The game itself only notices after the next login.</summary>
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
