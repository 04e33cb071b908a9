namespace Varnok;

/// <summary>Which variant of the quests this player has.</summary>
public class QuestGroupModule : Module;
