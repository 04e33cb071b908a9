namespace Quorin;

/// <summary>For classes that may not be there or not work: whatever goes wrong in making the object gives none.</summary>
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
