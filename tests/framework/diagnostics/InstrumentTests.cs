/*
 * Swaps the process-wide console writer to catch what the console outputs print, measures an
 * object as JSON, and switches on the tracing of a state machine held in a private field of the
 * test class itself.
 */
namespace Quorin.Tests;

/// <summary>Tests the consoles and the small tools that developers call from their own code.</summary>
public class InstrumentTests : RunningFramework
{
    readonly FSM<DayOfWeek> week = new();

    /// <summary>
    /// Win32.Enabled counts when an output is made, not when it logs: silent is made before it is
    /// switched on and prints nothing. The first console drops "one" and "two" by level, and the
    /// second leaves out the blank line between them.
    /// </summary>
    [Fact]
    public void Both_consoles_write_plain_lines_to_an_output_that_is_no_terminal()
    {
        var (terminal, written) = (Console.Out, new StringWriter { NewLine = "\n" });
        var silent = new AuxConsoleLogOutput();
        Win32.Enabled = true;
        Logger.IOutput[] outputs = [new ConsoleLogOutput { OutputLevel = LogLevel.Warning }, new AuxConsoleLogOutput(), silent];
        Win32.Enabled = false;

        Console.SetOut(written);
        foreach (var output in outputs)
        {
            output.Log(new() { Message = "one\r\n\ntwo" });
            output.Log(new() { Kind = LogKind.Error, Level = LogLevel.Error, Message = "bad" });
        }
        Console.SetOut(terminal);

        Assert.Matches(@"^\[E\] ?bad\none\ntwo\nbad\n$", written.ToString());
    }

    /// <summary>
    /// The ä is one character but two bytes in UTF-8, hence the one added to the length. A link to
    /// itself has no finite JSON and gives -1.
    /// </summary>
    [Fact]
    public void A_size_is_that_of_the_json_or_minus_one()
    {
        var link = new Link();
        Assert.Equal(EngineJson.ToJson(link).Length + 1, Measure.SizeOfSerializable(link));
        link.Next = link;
        Assert.Equal(-1, Measure.SizeOfSerializable(link));
    }

    [Fact]
    public void A_private_state_machine_can_be_traced()
    {
        InspectTool.SetFSMTrace(this, toggle: true);
        InspectTool.SetFSMTrace(new Link(), toggle: true);
        Assert.True(week.TraceStateChange);
        Assert.Contains("No FSM found", Assert.Single(Lines));
    }

    [Serializable]
    sealed class Link
    {
        public string Name = "ä";
        public Link? Next;
    }
}
