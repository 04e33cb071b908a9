namespace Quorin;

/// <summary>Replaces a variable for a while. Saved values come back in reverse order, whichever variables of that type they belong to.</summary>
public static class Backup
{
    static class Storage<T>
    {
        public static readonly Stack<T> Stack = new();
    }

    public static T Save<T>(ref T value, T overwrite)
    {
        Storage<T>.Stack.Push(value);
        return value = overwrite;
    }

    /// <summary>Throws when nothing is saved.</summary>
    public static T Load<T>(ref T value) => value = Storage<T>.Stack.Pop();
}
