namespace Quorin;

/// <summary>The one shared instance of a type; marker types derive from this of themselves.</summary>
public class Singleton<T> where T : new()
{
    public static readonly T Single = new();
}
