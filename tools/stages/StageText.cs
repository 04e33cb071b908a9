namespace Stages;

/// <summary>Reads stages from texts, for tools and tests that play designs which the game doesn't contain.</summary>
public static class StageText
{
    public static StageFile Read(string name, string text) => StageFileMaker.Make(StageDesign.Read(name, text.Split('\n')), name);
}
