namespace Varnok;

/// <summary>Takes the colour out of the picture.</summary>
public class GrayScaleEffector : Module;
