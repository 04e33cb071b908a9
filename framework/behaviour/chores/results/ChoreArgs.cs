namespace Quorin;

/// <summary>Handed to a routine that leaves its result in it.</summary>
public class ChoreArgs;

public class ChoreArgs<T> : ChoreArgs
{
    public T? ReturnValue;
}

public class SuccessChoreArgs : ChoreArgs
{
    public bool Success;
}
