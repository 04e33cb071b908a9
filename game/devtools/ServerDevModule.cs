namespace Varnok;

/// <summary>Asks the server for developer favours. Nobody answers these requests yet.</summary>
public class ServerDevModule : Module
{
    public class DevAddItemReq : SuccessRequestBase
    {
        public ServerItem? Item;
    }

    public class DevSetStageReq : SuccessRequestBase
    {
        public int StageNumber;
    }

    public class DevSetItemReq : SuccessRequestBase
    {
        public ServerItem? Item;
    }
}
