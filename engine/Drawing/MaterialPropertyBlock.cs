/*
 * Values are kept by property number: each overload that takes a name asks Shader.Id for the
 * number and passes it to the overload that takes an int. Both ways therefore reach the same
 * entry, and only the int overloads deal with storage. Code that sets a property often can look
 * the number up once and keep it, because the numbers are the same for all shaders.
 * Renderer.SetPropertyBlock takes such a block, or null.
 */
namespace Engine;

/// <summary>Values that override a material's for one renderer.</summary>
public sealed class MaterialPropertyBlock
{
    public void SetFloat(string name, float value) => SetFloat(Shader.Id(name), value);
    public void SetVector(string name, Vector4 value) => SetVector(Shader.Id(name), value);
    public void SetColor(string name, Color value) => SetColor(Shader.Id(name), value);
    public void SetTexture(string name, Texture? value) => SetTexture(Shader.Id(name), value);
    public float GetFloat(string name) => GetFloat(Shader.Id(name));
    public Vector4 GetVector(string name) => GetVector(Shader.Id(name));
    public Color GetColor(string name) => GetColor(Shader.Id(name));
    public Texture? GetTexture(string name) => GetTexture(Shader.Id(name));

    public void SetFloat(int name, float value) => throw new NotImplementedException();
    public void SetVector(int name, Vector4 value) => throw new NotImplementedException();
    public void SetColor(int name, Color value) => throw new NotImplementedException();
    public void SetTexture(int name, Texture? value) => throw new NotImplementedException();
    public float GetFloat(int name) => throw new NotImplementedException();
    public Vector4 GetVector(int name) => throw new NotImplementedException();
    public Color GetColor(int name) => throw new NotImplementedException();
    public Texture? GetTexture(int name) => throw new NotImplementedException();
    public void Clear() => throw new NotImplementedException();
}
