namespace Varnok;

public partial class StoryQuest
{
    /// <summary>Looks for quests that can be opened now, and announces them.</summary>
    public class UpdateUnlockableQuestCall : MessageBase;

    /// <summary>Sent when a quest was recorded as done.</summary>
    public class QuestCompleted : MessageBase
    {
        public string QuestId = "";
    }

    /// <summary>Sent when everything is over that followed a click on a quest, whether the quest was cleared or not.</summary>
    public class QuestAttemptEnded : MessageBase;

    /// <summary>Sent when a cutscene of the story has played to its end.</summary>
    public class PlayCutsceneCompleted : MessageBase
    {
        public string CutsceneId = "";
    }

    /// <summary>Sent when a cutscene of the story was left out, because it was seen before, isn't due yet or couldn't start.</summary>
    public class PlayCutsceneFailed : MessageBase
    {
        public string CutsceneId = "";
    }
}
