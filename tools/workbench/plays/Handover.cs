namespace Workbench;

/// <summary>Tells the next process of a play where and when to go on. It is stored beside the saves.</summary>
/// <param name="Memory">What a step remembers that itself goes on in the next process; null for none.</param>
/// <param name="ClockError">How far the machine's clock is ahead of the right time; negative when it is behind.</param>
sealed record Handover(int Step, DateTime Clock, PlayMemory? Memory = null, TimeSpan ClockError = default)
{
    public static string FileIn(string dataFolder) => Path.Combine(dataFolder, "PlayHandover.json");
}
