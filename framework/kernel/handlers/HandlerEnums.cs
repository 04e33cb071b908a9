namespace Quorin;

/// <summary>Filters of a declaration that only the registered object can fill in.</summary>
public enum Filter
{
    /// <summary>The object that is registered.</summary>
    This,

    /// <summary>The filter given when the object is registered.</summary>
    Override,
}

/// <summary>Lower runs first; any number from 0 to 10000 will do.</summary>
public enum HandlerPriority
{
    Initial = 0,
    VeryEarly = 1000,
    Early = 2000,
    Default = 3000,
    Late = 4000,
    VeryLate = 5000,
    Last = 10000,
}

/// <summary>What a handler that runs as a chore does when its message comes again. Managed chores end with their handler.</summary>
public enum ChoreScheme
{
    /// <summary>Ignores the message while a chore runs.</summary>
    Single,
    SingleManaged,

    /// <summary>Cancels the running chore and starts a new one.</summary>
    SingleReboot,
    SingleRebootManaged,

    /// <summary>Starts another chore beside the running ones.</summary>
    Multiple,
    MultipleManaged,

    /// <summary>Runs the handler on a worker thread.</summary>
    Thread,
    Default = MultipleManaged,
}
