/*
 * Checks what the engine's console writes to the terminal and that a failing terminal does no
 * harm. Both tests swap the process-wide writers of Console for their own and put them back before
 * they assert.
 */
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
        // A fixed line ending keeps the expected text the same on each platform.
        using var shown = new StringWriter { NewLine = "\n" };
        Console.SetOut(shown);
        EngineConsole.Info("chatter");
        EngineConsole.Warning("warning");
        Console.SetOut(terminal);
        Assert.Equal(expected, shown.ToString());
    }

    [Fact]
    public void A_closed_terminal_stops_nobody_who_writes_to_it()
    {
        var (output, errors) = (Console.Out, Console.Error);
        var heard = 0;
        void Hear(LineKind kind, string text) => heard++;
        EngineConsole.Printed += Hear;
        Console.SetError(new ClosedTerminal());
        EngineConsole.Error("first");
        EngineConsole.Error("second");
        EngineConsole.Printed -= Hear;
        Console.SetOut(output);
        Console.SetError(errors);
        // Both lines reach the listener, so the exception from the first write neither escapes nor
        // silences the second.
        Assert.Equal(2, heard);
    }

    sealed class ClosedTerminal : StringWriter
    {
        public override void WriteLine(string? value) => throw new IOException("Input/output error");
    }
}
