/*
 * Checks how typed developer commands become method calls: a line is cut into words, its command
 * is looked up by name, the words are converted to the parameter types and the method runs. The
 * tests register an object of marked methods with the shared manager and start them by message,
 * key or direct call. What happened is read from Done and from the logged lines.
 */
using System.Collections;

namespace Quorin.Tests;

public class DevCommandTests : RunningFramework
{
    readonly DevCommandManager manager = GameSystem.CommandManager;
    readonly Offers offers = new();

    /// <summary>
    /// A quote opens a word only at the start of that word, and just if a closing quote follows. So
    /// the one inside it"s is plain text, and the unclosed one keeps its mark and takes the rest of
    /// the line as one word.
    /// </summary>
    [Theory]
    [InlineData("  cmd   a\tb ", "cmd|a|b")]
    [InlineData("say \"two words\" x", "say|two words|x")]
    [InlineData("\"a \\\" b\" c", "a \" b|c")]
    [InlineData("\"\" x", "|x")]
    [InlineData("\" \" x", " |x")]
    [InlineData("it\"s \"never closed", "it\"s|\"never closed")]
    public void A_line_falls_into_words(string line, string words) => Assert.Equal(words, string.Join('|', new ArgLine(line).Args));

    [Fact]
    public void Words_are_joined_so_that_they_fall_apart_the_same_way() =>
        Assert.Equal("say \"a \\\" b\"", new ArgLine(new ArgLine { Args = { "say", " a \" b" } }.ToString()).ToString());

    [Theory]
    [InlineData("Dev_GainCoin", "GainCoin")]
    [InlineData("Command_Dev_Go", "Dev_Go")]
    [InlineData("StartDevCommand", "Start")]
    [InlineData("DevCommand_SetMileage", "DevCommand_SetMileage")]
    public void A_name_loses_its_marks(string method, string name) => Assert.Equal(name, DevCommandManager.AdjustCommandName(method));

    /// <summary>
    /// Done and the log are compared together, so a case also fails when a refused command has run
    /// or a good one has logged something. Parameters are counted from 1: in "Mix true x 1 a" the x
    /// is number 2.
    /// </summary>
    [Theory]
    [InlineData("mix TRUE -3 0.5 \"a b\"", "True -3 0.5 a b", "")]
    [InlineData("Mix true x 1 a", "", "Command(Mix) requires Int parameter(2) but \"x\" passed")]
    [InlineData("Mix true", "", "Command(Mix) requires 4 parameters but \"1\" passed")]
    [InlineData("Wait", "waiting", "")]
    [InlineData("Fail", "", "InvalidOperationException: no")]
    [InlineData("Nothing", "", "DevCommandManager.Execute(): No Such Command: Nothing")]
    [InlineData("  ", "", "")]
    public void A_line_runs_its_command_or_says_why_not(string line, string done, string said)
    {
        manager.RegisterMethods(offers);
        new DevCommandManager.ExecuteCommandLineCall { CommandLine = line }.Dispatch();
        Assert.Equal((done, said), (offers.Done, string.Concat(Lines)));
    }

    /// <summary>
    /// The handler is added after the methods, so what it hears comes from the refresh. Long and
    /// Many are refused, while Secret becomes a command but is not announced.
    /// </summary>
    [Fact]
    public void What_cannot_be_typed_is_no_command_and_what_is_not_public_is_not_announced()
    {
        var announced = new List<string>();
        manager.RegisterMethods(new Misfits());
        GameSystem.Dispatcher.RegisterHandler<DevCommandManager.CommandAdded>(msg => announced.Add($"{msg.CommandName}({string.Concat(msg.ArgumentNames)})"));
        new DevCommandManager.RefreshCall().Dispatch();

        Assert.Equal(["Secret", "Keyed"], manager.Commands.Select(command => command.Info.Name));
        Assert.Equal(["Keyed(Count)"], announced);
        Assert.Equal(3, Lines.Count);
    }

    /// <summary>
    /// Both objects offer the same names, so the second registration is refused. Unregistering it
    /// must not go by name alone, or Left of the first object would be gone.
    /// </summary>
    [Fact]
    public void A_refused_double_does_not_take_the_first_one_along()
    {
        var late = new Offers();
        manager.RegisterMethods(offers);
        manager.RegisterMethods(late);
        manager.UnregisterMethods(late);
        manager.Execute("Left");

        Assert.Equal("L", offers.Done);
        Assert.Contains("Command Name Duplicated: Mix", Lines[0]);
    }

    /// <summary>
    /// The key code is the dispatch filter, so F3 runs neither command. Once both are unregistered,
    /// Dispatch finds no handler for F2 and returns false.
    /// </summary>
    [Fact]
    public void Two_commands_on_one_key_run_once_each_while_they_are_there()
    {
        manager.RegisterMethods(offers);
        new InputModule.KeyDowned().Dispatch(KeyCode.F2);
        new InputModule.KeyDowned().Dispatch(KeyCode.F3);
        manager.UnregisterMethods(offers);

        Assert.False(new InputModule.KeyDowned().Dispatch(KeyCode.F2));
        Assert.Equal("LR", offers.Done);
    }

    sealed class Offers
    {
        public string Done = "";

        [DevCommand] void Dev_Mix(bool flag, int whole, float part, string words) => Done = FormattableString.Invariant($"{flag} {whole} {part} {words}");
        [DevCommand] static void Fail() => throw new InvalidOperationException("no");
        [DevCommand, KeyBind(KeyCode.F2)] void Left() => Done += "L";
        [DevCommand, KeyBind(KeyCode.F2)] void Right() => Done += "R";

        [DevCommand]
        IEnumerator Wait()
        {
            Done = "waiting";
            yield return null;
        }
    }

    sealed class Misfits
    {
        [DevCommand] static void Long(long ticks) { }
        [DevCommand] static void Many(int a, int b, int c, int d, int e) { }
        [DevCommand(Public = false)] static void Secret() { }
        [DevCommand, KeyBind(KeyCode.F2)] static void Keyed(int count) { }
    }
}
