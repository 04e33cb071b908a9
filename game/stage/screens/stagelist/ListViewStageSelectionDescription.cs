namespace Varnok;

/// <summary>The texts and pictures of a row in the list of stages.</summary>
public record ListViewStageSelectionDescription(
    string Stage, string Turn,
    Sprite? ObjectiveIcon1, string ObjectiveTitle1, string ObjectiveValue1,
    Sprite? ObjectiveIcon2, string ObjectiveTitle2, string ObjectiveValue2,
    string ColorCount, string Screen, string ScreenSize)
{
    const string NOTHING = "--";

    /// <summary>Describes a stage; null when its file can't be read.</summary>
    public static ListViewStageSelectionDescription? Of(string stageId)
    {
        if (StageFile.Load(GameDB.StageTable.Find(stageId)!.File, noDetail: false, loadFromHdd: false) is not { } file) return null;
        var (first, second) = (Describe(0), Describe(1));
        return new(stageId, $"{file.MaxActionCount}", first.Icon, first.Title, first.Value, second.Icon, second.Title, second.Value,
            $"{file.UsableColorCount}", $"{file.Scenes.Count}", $"{file.Size.x}X{file.Size.y}");

        (Sprite? Icon, string Title, string Value) Describe(int index) => index < file.Objectives.Count && file.Objectives[index] is var goal
            ? (Objective.GetSprite(goal), GetObjectiveTitle(goal), $"{goal.ObjectiveValue}")
            : (null, NOTHING, NOTHING);
    }

    static string GetObjectiveTitle(ObjectiveInfo info) => info.ObjectiveType switch
    {
        ObjectiveType.Color => $"{(TileColor)info.ObjectiveColor}",

        // A group only has a colour while a stage is played.
        ObjectiveType.Group => EntitySystem.Get<StageData>() is { } play && info.ObjectiveColor <= play.UsableColorCount
            ? $"{play.GetGroupColor(info.ObjectiveColor)}"
            : NOTHING,
        _ => $"{info.ObjectiveType}"
    };
}
