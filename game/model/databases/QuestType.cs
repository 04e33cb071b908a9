/*
 * Kinds of quests, which StoryQuestDB.GetQuestType derives from a row's icon.
 */
namespace Varnok;

public enum QuestType { Cosmetic, Costume, Cleaning, Conversation, NewEpisode }
