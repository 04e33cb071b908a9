namespace Varnok;

/// <summary>Where the player stands in the story.</summary>
public partial class StoryQuest : Module;
