namespace Quorin;

/// <summary>An argument for a routine, in which the routine leaves its result.</summary>
public class ChoreArgs;

public class ChoreArgs<T> : ChoreArgs
{
    public T? ReturnValue;
}

public class SuccessChoreArgs : ChoreArgs
{
    public bool Success;
}
