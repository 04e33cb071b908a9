/*
 * Exercises the values that developers watch and change in a running game: text is converted to a
 * field's type, static classes are registered as groups, edits arrive by call or command line, and
 * gauges report changes. Edits and reports go out through the dispatcher, some at once and some
 * gathered until Update. Observed variables stand apart: they need no watcher and tell their own
 * listeners.
 */
namespace Quorin.Tests;

public class WatcherTests : RunningFramework
{
    readonly Watcher watcher = GameSystem.Watcher;
    readonly Knobs knobs = new();
    readonly List<string> heard = [];

    public enum Pace { Slow, Fast }

    /// <summary>
    /// Flags ignore case, enum names do not. A text that does not fit writes false, 0 or the enum
    /// value 0 instead of keeping the old one, as Whole at 3 and Pace at Fast show. IntValue cuts
    /// toward zero, so -2.75 reads as -2.
    /// </summary>
    [Theory]
    [InlineData("Flag", "TRUE", "True", 1)]
    [InlineData("Flag", "yes", "False", 0)]
    [InlineData("Whole", "12", "12", 12)]
    [InlineData("Whole", "twelve", "0", 0)]
    [InlineData("Part", "-2.75", "-2.75", -2)]
    [InlineData("Pace", "Fast", "Fast", 1)]
    [InlineData("Pace", "fast", "Slow", 0)]
    [InlineData("Words", "7", "7", 7)]
    public void A_text_is_converted_to_the_type_of_its_field(string field, string written, string asText, int asInt)
    {
        var reference = new VariableReferencer(knobs, typeof(Knobs).GetField(field)!) { StringValue = written };
        Assert.Equal((asText, asInt), (reference.StringValue, reference.IntValue));
    }

    [Fact]
    public void A_group_keeps_the_order_of_its_fields_and_passes_over_those_it_cannot_edit()
    {
        Assert.True(watcher.RegisterStaticClass(typeof(DevVar_Tuning)));
        Assert.False(watcher.RegisterStaticClass(typeof(DevVar_Tuning)));
        Assert.False(watcher.RegisterStaticClass(typeof(Knobs)));

        // Lives is an int with a range given in floats, so 0.5 to 9.9 is cut to 0 to 9.
        Assert.Equal(["Tuning.Zoom|Single|1.5|0|0|2|0|10|2|False", "Tuning.Lives|Int32|5|0|9|0|0|0|0.5|True"], watcher.DevVariables.Select(variable => variable.Serialize()));
        // The first three come from fields, in the order of declaration, the last two from the
        // refused registrations.
        string[] reasons = ["string type not supported", "ranged by float", "UnsupportedType", "Alreay Same Group Exist: Tuning", "Should be static class"];
        Assert.All(Lines.Zip(reasons), pair => Assert.Contains(pair.Second, pair.First));
        // Zip stops at the shorter list, so a missing or additional line shows only in this count.
        Assert.Equal(reasons.Length, Lines.Count);
    }

    /// <summary>
    /// The edits true and 2.9 are stored as 1 and 2 and share one VariableEdited at the next
    /// Update. The value 8 from the command line is told to the game but not back to the viewers,
    /// and the line with two values is ignored.
    /// </summary>
    [Fact]
    public void Each_edit_is_told_at_once_and_viewers_hear_once_a_frame_of_all_but_their_own()
    {
        watcher.Register(knobs, nameof(Knobs.Whole));
        var name = watcher.DevVariables[0].FullName;
        GameSystem.Dispatcher.RegisterHandler<Watcher.IntChanged>(msg => heard.Add($"{msg.Value}"), name);
        GameSystem.Dispatcher.RegisterHandler<Watcher.VariableEdited>(msg => heard.Add("edited " + msg.SerializedVariable.Split('|')[2]));

        watcher.EditVariable(name, true);
        watcher.EditVariable(name, 2.9f);
        watcher.Update();
        new Watcher.ExecuteCommandLine { Command = $"{name}  8" }.Dispatch();
        new Watcher.ExecuteCommandLine { Command = $"{name} 9 10" }.Dispatch();
        Assert.False(watcher.EditVariable("No.Such", 1));
        watcher.Update();

        Assert.Equal(["1", "2", "edited 2", "8"], heard);
        Assert.Equal(8, knobs.Whole);
    }

    /// <summary>
    /// The first update reports both gauges. Writing an equal value reports nothing, while Set has
    /// the gauge reported even when 0 stays 0.
    /// </summary>
    [Fact]
    public void A_report_holds_only_what_has_changed()
    {
        watcher.RegisterStaticClass(typeof(Gauges));
        GameSystem.Dispatcher.RegisterHandler<Watcher.Reporting>(msg => heard.Add(string.Join(' ', msg.Variables.Select(variable => $"{variable.FullName}={variable.Value}"))));
        watcher.EnableReporting = true;

        foreach (var change in (Action[])[() => { }, () => Gauges.Count!.Value = 0, () => Gauges.Mood!.Value = "calm", () => Gauges.Count!.Set(0)])
        {
            change();
            watcher.Update();
        }

        Assert.Equal(["Gauges.Count=0 Gauges.Mood=", "Gauges.Mood=calm", "Gauges.Count=0"], heard);
    }

    /// <summary>
    /// With the limits 0 and 10, 20 becomes 10, the 10 after it is no change, and -3 becomes 0. In
    /// "any int" there is no such limit, so even int.MinValue passes.
    /// </summary>
    [Theory]
    [InlineData("int", new[] { 20, 10, -3 }, "5>10 10>0")]
    [InlineData("range", new[] { 5, 7, 11 }, "5>7 7>10")]
    [InlineData("any int", new[] { int.MinValue }, "0>-2147483648")]
    [InlineData("option", new[] { 5, -40 }, "5>-40")]
    [InlineData("no range", new[] { 3, -3 }, "")]
    public void An_observed_value_stays_in_its_range_and_tells_of_real_changes(string kind, int[] written, string told)
    {
        var variable = kind switch
        {
            "int" => new IntVariable(0, 5, 10),
            "range" => new OptionRangeVariable<int>(0, 5, 10),
            "any int" => new IntVariable(),
            "option" => new OptionVariable<int>(5),
            _ => new VariableBase<int>(),
        };
        variable.ValueChanged += (old, now) => heard.Add($"{old}>{now}");
        foreach (var value in written) variable.Value = value;
        Assert.Equal(told, string.Join(' ', heard));
    }

    /// <summary>
    /// The value C is not told to listeners. The writes of C and B together make one change from A
    /// to B, and Toggle goes back to A.
    /// </summary>
    [Fact]
    public void A_switch_between_two_values_takes_any_third_for_off()
    {
        var option = new OptionToggleVariable<string>("A", "A", "B");
        option.ValueChanged += (old, now) => heard.Add(old + now);
        option.Value = "C";
        option.Value = "B";
        Assert.True(option.Toggle());
        Assert.True(new BoolVariable().Toggle());
        Assert.Equal(["AB", "BA"], heard);
    }

    sealed class Knobs
    {
        public bool Flag;
        public int Whole = 3;
        public float Part;
        public Pace Pace = Pace.Fast;
        public string? Words;
    }

    static class DevVar_Tuning
    {
        [DevVariableRange(0, 10, 2)] public static float Zoom = 1.5f;
        public static string Title = "";
        [DevVariableRange(0.5f, 9.9f, 0.5f), DevVariableSeparator] public static int Lives = 5;
        public static long Ticks;
    }

    /// <summary>
    /// The fields start as null; registering the class creates the gauges in them.
    /// </summary>
    static class Gauges
    {
        public static ReportVariable<int>? Count;
        public static ReportVariable<string>? Mood;
    }
}
