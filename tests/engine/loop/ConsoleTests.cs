namespace Engine.Tests;

public sealed class ConsoleTests
{
    [Theory]
    [InlineData(false, "warning\n")]
    [InlineData(true, "chatter\nwarning\n")]
    public void The_terminal_shows_plain_lines_only_to_whoever_asks(bool verbose, string expected)
    {
        using var host = new EngineHost(new() { Headless = true, Verbose = verbose });
        var terminal = Console.Out;
        using var shown = new StringWriter { NewLine = "\n" };
        Console.SetOut(shown);
        EngineConsole.Info("chatter");
        EngineConsole.Warning("warning");
        Console.SetOut(terminal);
        Assert.Equal(expected, shown.ToString());
    }
}
