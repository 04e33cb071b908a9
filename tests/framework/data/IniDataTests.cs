/*
 * Checks how IniData finds values by "section.key" and which warnings it prints for lines it can't
 * use. The constructor subscribes to the console's static event and Dispose unsubscribes, so lines
 * are collected only during the test.
 */
namespace Quorin.Tests;

public sealed class IniDataTests : RunningFramework
{
    readonly List<(LineKind, string)> printed = [];

    public IniDataTests() => EngineConsole.Printed += Keep;

    public override void Dispose()
    {
        EngineConsole.Printed -= Keep;
        base.Dispose();
    }

    /// <summary>
    /// The name is split at its first dot, and case matters. A repeated section is not merged, so
    /// "late" isn't found.
    /// </summary>
    [Theory]
    [InlineData("A.a", "1")]
    [InlineData("A.b.c", "x=y")]
    [InlineData("A.late", null)]
    [InlineData("B.a", "3")]
    [InlineData("a.a", null)]
    [InlineData("A", null)]
    public void The_first_section_and_key_of_a_name_answer(string name, string? expected) =>
        Assert.Equal(expected, new IniData("[ A ]\r\na = 1 ; one\n\nb.c=x=y\na=9\r[A]\nlate=2\n[B] ;last\na=3").FindKey(name));

    /// <summary>
    /// Braces in a line must reach the warning unchanged, not act as a format placeholder.
    /// </summary>
    [Theory]
    [InlineData("a={0}", "Section required. Line: a={0}")]
    [InlineData("[A]\n=1", "Invalid line: =1")]
    [InlineData("[A]\na=  ", "Invalid line: a=")]
    [InlineData("[ ]", "Invalid line: [ ]")]
    public void A_bad_line_is_skipped_with_a_warning(string content, string warning)
    {
        Assert.Empty(new IniData(content).Sections.SelectMany(section => section.KeyValues));
        Assert.Equal([(LineKind.Warning, "IniData.Load(): " + warning)], printed);
    }

    void Keep(LineKind kind, string text) => printed.Add((kind, text));
}
