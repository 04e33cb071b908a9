namespace Varnok;

/// <summary>Can't be broken, only led to an exit. Bombs leave its cell alone.</summary>
public abstract class IcecreamTile : Tile;
