namespace Varnok;

public partial class NonstopEventDataManager
{
    /// <summary>How far a player is in one season of the photo studio. Phase, level and group count from 0.</summary>
    public class EventProgressData
    {
        public int Phase, Level, Group;

        /// <summary>Won or lost, but the result has not been shown yet.</summary>
        public bool IsStageCleared, IsStageFailed;
        public bool IsAllCompleted, IsEndNoticeShown;

        public void InitializePhase(int phase, bool keepGroup)
        {
            Phase = phase;
            Level = 0;
            IsStageCleared = IsStageFailed = IsAllCompleted = IsEndNoticeShown = false;
            if (!keepGroup) DecideGroup();
        }

        /// <summary>Any for a player's first season; from then on the groups take turns.</summary>
        public void DecideGroup()
        {
            var last = BasicStorage.LastPlayedNonstopEventGroup;
            BasicStorage.LastPlayedNonstopEventGroup = Group = last < 0 ? EngineRandom.Range(0, EVENT_GROUP_COUNT) : (last + 1) % EVENT_GROUP_COUNT;
            StorageModule.SaveNow<BasicStorage>();
        }
    }
}
