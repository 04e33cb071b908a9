/*
 * Stores its values in a PropertySheet under the numbers from Shader.Id, in the same form as
 * Material does, with a float in X.
 */
namespace Engine;

/// <summary>Values that override those of the material for a single renderer.</summary>
public sealed class MaterialPropertyBlock
{
    internal PropertySheet Sheet { get; } = new();
    public bool IsEmpty => Sheet.Count == 0;

    public void SetFloat(string name, float value) => Sheet.Set(Shader.Id(name), new(value, 0, 0, 0));
    public void SetColor(string name, Color value) => SetColor(Shader.Id(name), value);
    public void SetColor(int name, Color value) => Sheet.Set(name, value);
    /// <summary>
    /// Gives 0 for a name that isn't set here, without asking the material.
    /// </summary>
    public float GetFloat(string name) => Sheet.Value(Shader.Id(name), default).X;
    public void Clear() => Sheet.Clear();
}
