namespace Engine;

/// <summary>
/// Eight numbers from 0 to 1 that a sprite hands to its shader as <c>valuesA</c> and <c>valuesB</c>. They are stored in its corners:
/// unlike a <see cref="MaterialPropertyBlock"/> they cost no draw call.
/// </summary>
public readonly record struct CornerValues(Color32 A, Color32 B);
