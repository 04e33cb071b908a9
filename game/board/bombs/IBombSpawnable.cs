namespace Varnok;

/// <summary>Marks classes that may start an explosion.</summary>
public interface IBombSpawnable;
