namespace Engine;

/// <summary>Values that override a material's for one renderer.</summary>
public sealed class MaterialPropertyBlock
{
    internal PropertySheet Sheet { get; } = new();
    public bool IsEmpty => Sheet.Count == 0;

    public void SetFloat(string name, float value) => SetFloat(Shader.Id(name), value);
    public void SetInt(string name, int value) => SetInt(Shader.Id(name), value);
    public void SetVector(string name, Vector4 value) => SetVector(Shader.Id(name), value);
    public void SetColor(string name, Color value) => SetColor(Shader.Id(name), value);
    public void SetTexture(string name, Texture? value) => SetTexture(Shader.Id(name), value);
    public float GetFloat(string name) => GetFloat(Shader.Id(name));
    public int GetInt(string name) => GetInt(Shader.Id(name));
    public Vector4 GetVector(string name) => GetVector(Shader.Id(name));
    public Color GetColor(string name) => GetColor(Shader.Id(name));
    public Texture? GetTexture(string name) => GetTexture(Shader.Id(name));

    public void SetFloat(int name, float value) => Sheet.Set(name, new(value, 0, 0, 0));
    public void SetInt(int name, int value) => SetFloat(name, value);
    public void SetVector(int name, Vector4 value) => Sheet.Set(name, value);
    public void SetColor(int name, Color value) => Sheet.Set(name, value);
    public void SetTexture(int name, Texture? value) => Sheet.Set(name, default, value);
    public float GetFloat(int name) => GetVector(name).X;
    public int GetInt(int name) => (int)GetFloat(name);
    public Vector4 GetVector(int name) => Sheet.Value(name, default);
    public Color GetColor(int name) => GetVector(name);
    public Texture? GetTexture(int name) => Sheet.TryGet(name, out _, out var texture) ? texture : null;
    public void Clear() => Sheet.Clear();
}
