namespace Varnok.Model;

/// <summary>A present at the beginning of a stage, for watching an advert.</summary>
public enum BonusType { None, Turn3, Turn5, Butterfly, Rocket, Bomb, Cube }
