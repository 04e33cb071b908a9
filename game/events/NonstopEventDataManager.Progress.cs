namespace Varnok;

public partial class NonstopEventDataManager
{
    /// <summary>How far a player is in one season of the photo studio.</summary>
    public class EventProgressData
    {
        public int Phase, Level, Group;

        /// <summary>Won or lost, but the result has not been shown yet.</summary>
        public bool IsStageCleared, IsStageFailed;
        public bool IsAllCompleted, IsEndNoticeShown;
    }
}
