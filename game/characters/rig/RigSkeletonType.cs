namespace Varnok;

/// <summary>Where a figure is drawn: in the world, or inside of a canvas.</summary>
public enum RigSkeletonType { None, Animation, Graphic }
