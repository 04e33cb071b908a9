using Stages;

namespace Workbench;

/// <summary>A stage with every kind of piece and gimmick on one board, for tests; the game doesn't contain it.</summary>
public static class EveryKind
{
    public const string NAME = "every-kind";

    public static StageTrial Begin()
    {
        using var design = new StreamReader(typeof(EveryKind).Assembly.GetManifestResourceStream("EveryKind.txt")!);
        return new(new() { StageId = NAME }, StageText.Read(NAME, design.ReadToEnd()));
    }
}
