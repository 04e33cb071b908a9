namespace Tessaly;

/// <summary>A mistake of whoever typed the command line or wrote a play, told to them in one line. Any other exception is a fault of ours.</summary>
sealed class UsageException(string message) : Exception(message);
