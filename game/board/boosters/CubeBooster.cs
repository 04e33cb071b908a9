namespace Varnok;

/// <summary>Gives a cube every few turns.</summary>
public abstract class CubeBooster : EntityBase;
