namespace Varnok;

/// <summary>What sets off a small happening in town.</summary>
public enum InteractionType { ActiveProp, Event, Always }
