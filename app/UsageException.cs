namespace Tessaly;

/// <summary>A mistake in the command line or in a play, told to the user in one line. All other exceptions are faults of ours.</summary>
sealed class UsageException(string message) : Exception(message);
