namespace Varnok;

/// <summary>Where the player stands in the story.</summary>
public class StoryQuest : Module;
