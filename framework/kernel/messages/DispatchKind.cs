namespace Quorin;

/// <summary>What a message is sent as. A handler receives only messages of its own kind.</summary>
public enum DispatchKind
{
    /// <summary>For notifications and queries.</summary>
    Dispatch,
    Request,
    Reply,
    Default = Dispatch,
}
