namespace Varnok;

/// <summary>Keeps the running events.</summary>
public class EventManagerModule : Module
{
    /// <summary>Starts and ends the events that are due, each with its pop-up.</summary>
    public class DisplayEventPopupRequest : SuccessRequestBase;

    /// <summary>Whether an event loses something when that play is left now. No event answers yet.</summary>
    public class CheckEventProgressLossQuery : QueryBase
    {
        public StageData StageData = null!;
        public bool IsExistsLoss;
        public string TextId = "";
        public List<InfoBubble.IconInfo> IconInfos = [];
    }
}
