namespace Stages;

/// <summary>For tools and tests that play a design which the game doesn't ship.</summary>
public static class StageText
{
    public static StageFile Read(string name, string text) => StageFileMaker.Make(StageDesign.Read(name, text.Split('\n')), name);
}
