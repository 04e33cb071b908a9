namespace Varnok;

/// <summary>Brings up what is new, one after the other.</summary>
public class TownPopupSequenceModule : Module;
