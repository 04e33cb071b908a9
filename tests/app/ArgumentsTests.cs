/*
 * Checks how a command line is read against a usage text and turned into host options: which
 * mistakes throw a UsageException, what its message names, and how repeated, multi-value and
 * single-dash arguments come out.
 */
namespace Tessaly.Tests;

public sealed class ArgumentsTests
{
    static Arguments Read(string line) => new(line.Split(' '), new Usage("[--soak STAGES TURNS]", ""));

    /// <summary>
    /// Splitting "--data " at the space gives an empty second argument, which must not pass as a
    /// value. In "--data --hedless" the misspelt option is to be named, not the one that lacks its
    /// value.
    /// </summary>
    [Theory]
    [InlineData("--headless --check-contnt", "--check-contnt")]
    [InlineData("--headless stray", "stray")]
    [InlineData("--data", "--data")]
    [InlineData("--data --headless", "--data")]
    [InlineData("--data --hedless", "--hedless")]
    [InlineData("--data -scouter", "--data")]
    [InlineData("--data ", "--data")]
    [InlineData("--soak all", "--soak")]
    [InlineData("--size 99999x720", "99999x720")]
    [InlineData("--size 0x0", "0x0")]
    [InlineData("--seed -1", "-1")]
    [InlineData("--config DebugMenu", "KEY=VALUE")]
    public void A_mistake_is_one_line_that_names_it(string line, string named)
    {
        var complaint = Assert.Throws<UsageException>(() => Read(line).ToHostOptions()).Message;
        Assert.Contains(named, complaint);
        Assert.DoesNotContain('\n', complaint);
    }

    [Fact]
    public void Switches_with_one_dash_pass_between_the_options()
    {
        // The later A=1 and A=2 show that the last setting of a key wins, and B=x=y that only the
        // first equals sign splits.
        var arguments = Read("-scouter --config A=1 -difficulty -3 --soak all 5 --config B=x=y --config A=2 --size 800x600");
        var options = arguments.ToHostOptions();
        Assert.Equal(["all", "5"], arguments.Values("--soak"));
        Assert.Equal(new() { ["A"] = "2", ["B"] = "x=y" }, options.Config);
        Assert.Equal((800, 600, false), (options.Width, options.Height, options.Headless));
        Assert.Contains("-difficulty", options.CommandLine);
    }

    [Fact]
    public void What_a_command_does_not_put_in_brackets_must_be_given() =>
        Assert.Contains("--out", Assert.Throws<UsageException>(() => new Arguments(["--film", "x"], new Usage("--film MOMENT --out DIR", ""))).Message);
}
