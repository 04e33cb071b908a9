namespace Quorin;

/// <summary>Creates objects of classes that may be missing or broken. Returns null if anything goes wrong.</summary>
public static class ActivatorEx
{
    public static T? Create<T>() where T : class => Create<T>(typeof(T));

    public static T? Create<T>(Type type) where T : class
    {
        try
        {
            return Activator.CreateInstance(type) as T;
        }
        catch (Exception)
        {
            return null;
        }
    }
}
