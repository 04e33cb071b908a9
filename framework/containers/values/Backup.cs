namespace Quorin;

/// <summary>Overwrites variables for a while. All variables of one type share a stack, so restore them in reverse order.</summary>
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

    /// <summary>Restores the value of that type that was saved last; throws when none is saved.</summary>
    public static T Load<T>(ref T value) => value = Storage<T>.Stack.Pop();
}
