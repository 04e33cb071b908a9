namespace Varnok;

/// <summary>What starts an interaction in the town.</summary>
public enum InteractionType { ActiveProp, Event, Always }
