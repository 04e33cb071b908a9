/*
 * Runs the content check headless, prints each problem on a line of its own, and returns 1 if
 * there is any, so that scripts can react.
 */
namespace Tessaly.Checks;

/// <summary>Names every mistake in the packed content.</summary>
[Command("check-content")]
public static class CheckContent
{
    public static int Run(string[] arguments)
    {
        var problems = ContentCheck.Problems(Program.GameOptions([.. arguments, "--headless"]));
        foreach (var problem in problems) Console.WriteLine(problem);
        Console.WriteLine(problems.Count == 0 ? "All content is sound." : $"{problems.Count} problems.");
        return problems.Count == 0 ? 0 : 1;
    }
}
