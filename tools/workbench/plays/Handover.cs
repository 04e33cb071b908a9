namespace Workbench;

/// <summary>What one process of a play leaves to the next: where and when to go on. It lies beside the saves.</summary>
/// <param name="Memory">Of a step that goes on there itself.</param>
sealed record Handover(int Step, DateTime Clock, PlayMemory? Memory = null)
{
    public static string FileIn(string dataFolder) => Path.Combine(dataFolder, "PlayHandover.json");
}
