/*
 * Gives access to a shader's values by name or by number. The overloads that take a name turn it
 * into a number with Shader.Id and call the overload for numbers, so a change in behaviour belongs
 * in the latter.
 */
namespace Engine;

/// <summary>A shader with its values.</summary>
public sealed class Material : EngineObject
{
    public Material(Shader shader) => throw new NotImplementedException();
    public Material(Material source) => throw new NotImplementedException();

    public Shader Shader { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }
    /// <summary>
    /// A shortcut for the value named "_MainTex", not a separate setting.
    /// </summary>
    public Texture? MainTexture { get => GetTexture("_MainTex"); set => SetTexture("_MainTex", value); }
    /// <summary>
    /// Setting it runs through SetColor("_Color", value) and Shader.Id("_Color") to SetColor with
    /// the number.
    /// </summary>
    public Color Color { get => GetColor("_Color"); set => SetColor("_Color", value); }

    public bool Has(string name) => Has(Shader.Id(name));
    public bool Has(int name) => throw new NotImplementedException();
    /// <summary>
    /// Keywords are taken only as text; they have no overloads for numbers.
    /// </summary>
    public void EnableKeyword(string keyword) => throw new NotImplementedException();
    public void DisableKeyword(string keyword) => throw new NotImplementedException();
    public bool IsKeywordEnabled(string keyword) => throw new NotImplementedException();
    public void CopyPropertiesFrom(Material other) => throw new NotImplementedException();

    /// <summary>
    /// Each call by name looks up the number again. Code that sets a value often can keep the
    /// result of Shader.Id and call the overloads for numbers directly.
    /// </summary>
    public void SetFloat(string name, float value) => SetFloat(Shader.Id(name), value);
    public void SetInt(string name, int value) => SetInt(Shader.Id(name), value);
    public void SetVector(string name, Vector4 value) => SetVector(Shader.Id(name), value);
    public void SetColor(string name, Color value) => SetColor(Shader.Id(name), value);
    public void SetTexture(string name, Texture? value) => SetTexture(Shader.Id(name), value);
    public float GetFloat(string name) => GetFloat(Shader.Id(name));
    public int GetInt(string name) => GetInt(Shader.Id(name));
    public Vector4 GetVector(string name) => GetVector(Shader.Id(name));
    public Color GetColor(string name) => GetColor(Shader.Id(name));
    /// <summary>
    /// The result may be null, as may the value given to SetTexture, so callers must allow for a
    /// material without a texture.
    /// </summary>
    public Texture? GetTexture(string name) => GetTexture(Shader.Id(name));

    public void SetFloat(int name, float value) => throw new NotImplementedException();
    public void SetInt(int name, int value) => throw new NotImplementedException();
    public void SetVector(int name, Vector4 value) => throw new NotImplementedException();
    public void SetColor(int name, Color value) => throw new NotImplementedException();
    public void SetTexture(int name, Texture? value) => throw new NotImplementedException();
    public float GetFloat(int name) => throw new NotImplementedException();
    public int GetInt(int name) => throw new NotImplementedException();
    public Vector4 GetVector(int name) => throw new NotImplementedException();
    public Color GetColor(int name) => throw new NotImplementedException();
    public Texture? GetTexture(int name) => throw new NotImplementedException();
}
