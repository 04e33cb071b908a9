namespace Quorin;

/// <summary>What a handler that runs as a chore does when its message comes again. Managed chores are cancelled with it.</summary>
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
