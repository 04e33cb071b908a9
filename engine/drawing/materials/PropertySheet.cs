/*
 * Keeps three arrays in step, where one index stands for a name, its value and its texture. Only
 * the first Count entries are valid, and IndexOf searches no further.
 */
namespace Engine;

/// <summary>Values and textures by the numbers of their names; so few that looking through them is faster than hashing.</summary>
internal sealed class PropertySheet
{
    int[] names = new int[4];
    Vector4[] values = new Vector4[4];
    Texture?[] textures = new Texture?[4];

    public int Count { get; private set; }

    public bool Has(int name) => IndexOf(name) >= 0;
    public Vector4 Value(int name, Vector4 otherwise) => IndexOf(name) is >= 0 and var i ? values[i] : otherwise;

    public bool TryGet(int name, out Vector4 value, out Texture? texture)
    {
        var i = IndexOf(name);
        (value, texture) = i < 0 ? (default, null) : (values[i], textures[i]);
        return i >= 0;
    }

    /// <summary>
    /// Replaces value and texture together, so setting a vector drops a texture of the same name. A
    /// new name goes to the end; the fifth one doubles the arrays from 4 to 8.
    /// </summary>
    public void Set(int name, Vector4 value, Texture? texture = null)
    {
        var i = IndexOf(name);
        if (i < 0)
        {
            i = Count++;
            if (i == names.Length)
            {
                Array.Resize(ref names, i * 2);
                Array.Resize(ref values, i * 2);
                Array.Resize(ref textures, i * 2);
            }
            names[i] = name;
        }
        (values[i], textures[i]) = (value, texture);
    }

    public void CopyFrom(PropertySheet other)
    {
        Clear();
        for (var i = 0; i < other.Count; i++) Set(other.names[i], other.values[i], other.textures[i]);
    }

    public void Clear()
    {
        // Lets go of the textures; old names and values may stay, as they lie beyond Count.
        Array.Clear(textures, 0, Count);
        Count = 0;
    }

    int IndexOf(int name) => names.AsSpan(0, Count).IndexOf(name);
}
