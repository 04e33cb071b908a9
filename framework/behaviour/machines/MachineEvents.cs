namespace Quorin;

/// <summary>The state was entered.</summary>
public sealed class BeginState : Singleton<BeginState>;

/// <summary>The state is being left.</summary>
public sealed class EndState : Singleton<EndState>;

/// <summary>The machine starts, before its first state begins.</summary>
public sealed class Initializing : Singleton<Initializing>;

/// <summary>
/// The owner updates the machine. The handler may be a routine: it starts when the state is first updated, waits like any
/// chore, and is cancelled when the state is left.
/// </summary>
public sealed class Updating : Singleton<Updating>;
