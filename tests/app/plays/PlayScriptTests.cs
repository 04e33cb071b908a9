/*
 * Feeds short play texts to PlayScript.Read and checks the result before any step runs: the
 * complaint about a wrong line, the config that a quiet play gets, and whose setting wins. A
 * private Read helper writes the text to a temporary folder, which belongs to one test instance
 * and goes with Dispose. The two static methods with attributes supply the head line 'regular' and
 * the thing to meet 'parrots', which the cases use.
 */
namespace Tessaly.Tests;

public sealed class PlayScriptTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("script").FullName;

    public void Dispose() => Directory.Delete(folder, true);

    [Theory]
    [InlineData("wait 1\ndrag 1 2 3", "play.txt:2: 'drag 1 2 3' wants")]
    [InlineData("wait soon", "wants seconds")]
    [InlineData("later -1", "wants hours")]
    [InlineData("click", "wants a path, or X Y")]
    [InlineData("key Escap", "wants the name of a key")]
    [InlineData("win 3", "wants nothing after it")]
    [InlineData("expect stage", "a name and its value")]
    [InlineData("expect stgae 2", "no value is called 'stgae'")]
    [InlineData("whenever Gift clik Gift", "no step is called 'clik'")]
    [InlineData("clock tomorrow", "wants a date")]
    [InlineData("config Variant", "wants KEY=VALUE")]
    [InlineData("wait 1\nclock 2026-01-01", "belongs before the first step")]
    [InlineData("account coins=5", "wants NAME=NUMBER")]
    [InlineData("quit\nexpect stage 2", "play.txt:2: 'expect stage 2' comes after the end")]
    [InlineData("include nothing.txt", "there is no file")]
    [InlineData("include play.txt", "includes itself")]
    [InlineData("regular\nwith dragons", "nothing to meet is called 'dragons'")]
    [InlineData("with parrots\nquit", "a new player meets everything")]
    [InlineData("# nothing", "has no steps")]
    public void A_wrong_line_is_named_before_anything_runs(string text, string complaint) =>
        Assert.Contains(complaint, Assert.Throws<UsageException>(() => Read(text)).Message);

    /// <summary>
    /// Without 'regular' nothing is switched off. With it, NoParrots appears in the config unless a
    /// 'with parrots' line names them, and that line counts even when it stands before 'regular',
    /// as in the third case.
    /// </summary>
    [Theory]
    [InlineData("quit", true)]
    [InlineData("regular\nquit", false)]
    [InlineData("with parrots\nregular\nquit", true)]
    public void A_quiet_play_meets_only_what_it_names(string text, bool meetsParrots) =>
        Assert.Equal(meetsParrots, !Read(text).Head.Config.ContainsKey("NoParrots"));

    [Fact]
    public void The_command_line_wins_over_the_config_of_a_play()
    {
        // A is set on both sides and keeps the 1 of the command line, while B comes from the play
        // alone. Its value x=y shows that a setting is split at the first '=' only.
        var options = Launch.GameOptions(["--config", "A=1"]);
        Read("config A=2\nconfig B=x=y\nquit").Head.ApplyTo(options);
        Assert.Equal(("1", "x=y"), (options.Config["A"], options.Config["B"]));
    }

    [PlayHeadLine("regular")]
    internal static void Regular(PlayLine line, PlayHead head) => head.IsQuiet = true;

    [PlayWith("parrots")]
    internal static void Parrots(PlayHead head, bool isMet)
    {
        if (!isMet) head.Config["NoParrots"] = "true";
    }

    PlayScript Read(string text)
    {
        // The name is part of the tests: complaints quote 'play.txt:2:', and 'include play.txt'
        // includes itself only under this name.
        var file = Path.Combine(folder, "play.txt");
        File.WriteAllText(file, text);
        return PlayScript.Read(file);
    }
}
