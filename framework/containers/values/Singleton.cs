namespace Quorin;

/// <summary>Holds one shared instance of a type. A marker type derives from this class with itself as <typeparamref name="T"/>.</summary>
public class Singleton<T> where T : new()
{
    public static readonly T Single = new();
}
