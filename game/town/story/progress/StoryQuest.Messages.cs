namespace Varnok;

public partial class StoryQuest
{
    /// <summary>Asks to open the quests whose time has come.</summary>
    public class UpdateUnlockableQuestCall : MessageBase;

    /// <summary>A quest is recorded and paid.</summary>
    public class QuestCompleted : MessageBase
    {
        public string QuestId = "";
    }

    /// <summary>All that followed a click on a quest is over, whether the quest was cleared or not.</summary>
    public class QuestAttemptEnded : MessageBase;

    /// <summary>A scene of the story has played to its end.</summary>
    public class PlayCutsceneCompleted : MessageBase
    {
        public string CutsceneId = "";
    }

    /// <summary>A scene of the story was left out: seen before, not due yet, or refused by the player of scenes.</summary>
    public class PlayCutsceneFailed : MessageBase
    {
        public string CutsceneId = "";
    }
}
