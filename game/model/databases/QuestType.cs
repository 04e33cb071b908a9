namespace Varnok;

/// <summary>What a quest is about.</summary>
public enum QuestType { Cosmetic, Costume, Cleaning, Conversation, NewEpisode }
