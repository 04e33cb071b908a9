namespace Quorin;

/// <summary>What a dispatch is. A handler receives only dispatches of its own kind.</summary>
public enum DispatchKind
{
    /// <summary>A notification or a query.</summary>
    Dispatch,
    Request,
    Reply,
    Default = Dispatch,
}
