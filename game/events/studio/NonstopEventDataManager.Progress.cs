namespace Varnok;

public partial class NonstopEventDataManager
{
    /// <summary>The player's progress in one season of the photo studio. Phase, level and group count from 0.</summary>
    public class EventProgressData
    {
        public int Phase, Level, Group;

        /// <summary>Whether the last stage was won or lost, until the studio has shown it.</summary>
        public bool IsStageCleared, IsStageFailed;
        public bool IsAllCompleted, IsEndNoticeShown;

        public void InitializePhase(int phase, bool keepGroup)
        {
            Phase = phase;
            Level = 0;
            IsStageCleared = IsStageFailed = IsAllCompleted = IsEndNoticeShown = false;
            if (!keepGroup) DecideGroup();
        }

        /// <summary>Chooses the group of stages: at random in the player's first season, and then the next one each time.</summary>
        public void DecideGroup()
        {
            var last = BasicStorage.LastPlayedNonstopEventGroup;
            BasicStorage.LastPlayedNonstopEventGroup = Group = last < 0 ? EngineRandom.Range(0, EVENT_GROUP_COUNT) : (last + 1) % EVENT_GROUP_COUNT;
            StorageModule.SaveNow<BasicStorage>();
        }
    }
}
