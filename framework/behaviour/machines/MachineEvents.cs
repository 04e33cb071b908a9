namespace Quorin;

/// <summary>The event sent to a state that has just been entered.</summary>
public sealed class BeginState : Singleton<BeginState>;

/// <summary>The event sent to a state that is about to be left.</summary>
public sealed class EndState : Singleton<EndState>;

/// <summary>The event sent when a machine starts, before its first state begins.</summary>
public sealed class Initializing : Singleton<Initializing>;

/// <summary>
/// The event sent in every update. Its handler may be a routine: that starts with the first update of the state, can wait like any chore,
/// and is cancelled when the state is left.
/// </summary>
public sealed class Updating : Singleton<Updating>;
