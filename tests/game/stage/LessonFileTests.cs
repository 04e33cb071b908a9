namespace Varnok.Tests;

public sealed class LessonFileTests
{
    const string STAGES = "\"TemplateStageIds\":[]";

    static StageTutorialAction? Read(string step) => StageTutorialPreset.Parse("{\"templates\":[{" + step + "}]}")?.Templates.Single();

    [Theory]
    [InlineData("3", 0f)]
    [InlineData("3.0", 3f)]
    public void A_time_has_a_fraction(string written, float seconds) => Assert.Equal(seconds, Read(STAGES + ",\"WaitingTime\":" + written)!.WaitingTime);

    [Theory]
    [InlineData("-1", TutorialClearCondition.None)]
    [InlineData("\"Touch\"", TutorialClearCondition.Match)]
    [InlineData("8", TutorialClearCondition.UseHammer)]
    public void A_condition_is_a_number(string written, TutorialClearCondition condition) =>
        Assert.Equal(condition, Read("\"TutorialClearCondition\":" + written + "," + STAGES)!.Condition);

    [Fact]
    public void An_empty_box_is_one_cell_large() => Assert.Equal(new("", new(1, 1), new(0, 0)), Read("\"TextBoxes\":[{}]," + STAGES)!.TextBoxes.Single());

    /// <summary>If a wrong step was read without its cells, the player couldn't move.</summary>
    [Theory]
    [InlineData("\"Id\":\"1\"")]
    [InlineData("\"Comment\":\"x\"," + STAGES)]
    [InlineData(STAGES + ",\"TutorialStartCondition\":0,\"Comment\":\"x\"")]
    [InlineData("\"HighlightCells\":[{\"y\":1,\"x\":2}]," + STAGES)]
    [InlineData("\"HighlightCells\":[{\"x\":1,\"y\":2,\"z\":3}]," + STAGES)]
    [InlineData("\"HighlightCells\":{}," + STAGES)]
    [InlineData(STAGES + ",\"ControlCells\":[{\"x\":1.5,\"y\":2}]")]
    public void Anything_else_is_refused(string step) => Assert.Null(Read(step));
}
