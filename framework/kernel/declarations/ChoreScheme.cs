namespace Quorin;

/// <summary>What happens when the message of a chore handler comes again. Managed chores are cancelled with their handler.</summary>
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
