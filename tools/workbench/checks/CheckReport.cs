namespace Workbench;

static class CheckReport
{
    /// <summary>Prints the problems that a check has found, and returns the exit code.</summary>
    public static int Print(List<string> problems, string allIsWell)
    {
        foreach (var problem in problems) Console.WriteLine(problem);
        Console.WriteLine(problems.Count == 0 ? allIsWell : $"{problems.Count} problems.");
        return problems.Count == 0 ? 0 : 1;
    }
}
