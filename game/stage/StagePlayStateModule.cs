namespace Varnok;

/// <summary>Rows of wins and losses.</summary>
public class StagePlayStateModule : Module;
