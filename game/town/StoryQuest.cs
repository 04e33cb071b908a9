namespace Varnok;

/// <summary>Where the player stands in the story.</summary>
public partial class StoryQuest : Module
{
    /// <summary>Asks to open the quests whose time has come.</summary>
    public class UpdateUnlockableQuestCall : MessageBase;
}
