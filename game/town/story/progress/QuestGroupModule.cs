namespace Varnok;

/// <summary>Which variant of the quests this player has.</summary>
public class QuestGroupModule : Module
{
    /// <summary>The group of the quests that everybody plays.</summary>
    public static bool IsDefaultQuestGroup(string? questGroupId) => questGroupId is null or "" or "default";
}
