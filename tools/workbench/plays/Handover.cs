namespace Workbench;

/// <summary>Tells the next process of a play where and when to go on. It is stored beside the saves.</summary>
/// <param name="Memory">What a step remembers that itself goes on in the next process; null for none.</param>
sealed record Handover(int Step, DateTime Clock, PlayMemory? Memory = null)
{
    public static string FileIn(string dataFolder) => Path.Combine(dataFolder, "PlayHandover.json");
}
