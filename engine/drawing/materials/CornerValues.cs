namespace Engine;

/// <summary>
/// Eight numbers from 0 to 1 that a sprite hands to its shader as <c>valuesA</c> and <c>valuesB</c>.
/// They are part of its corners, and so cost no draw call as a <see cref="MaterialPropertyBlock"/> does.
/// </summary>
public readonly record struct CornerValues(Color32 A, Color32 B);
