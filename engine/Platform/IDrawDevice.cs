namespace Engine;

/// <summary>What drawing needs of a graphics card.</summary>
internal interface IDrawDevice;
