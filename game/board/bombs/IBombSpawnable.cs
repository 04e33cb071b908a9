namespace Varnok;

/// <summary>Marks whoever may start a bomb.</summary>
public interface IBombSpawnable;
