namespace Varnok;

/// <summary>Where a skeleton is drawn: in the world (Animation) or as part of a canvas (Graphic).</summary>
public enum RigSkeletonType { None, Animation, Graphic }
