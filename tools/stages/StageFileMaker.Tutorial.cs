namespace Stages;

/// <summary>The steps of a stage's lesson.</summary>
sealed partial class StageFileMaker
{
    static readonly string[] directionWords = ["here", "up", "down", "right", "left"];

    void AddTutorial(string stageId)
    {
        if (design.Tutorial.Count == 0) return;
        file.StageTutorialInfo.ClearedStageId.Add(stageId);
        foreach (var line in design.Tutorial)
        {
            if (line.Word == "step") file.StageTutorialInfo.Actions.Add(new() { Id = $"{file.StageTutorialInfo.Actions.Count + 1}", Condition = ConditionOf(line) });
            else if (file.StageTutorialInfo.Actions is [.., var step]) AddTo(step, line);
            else throw design.Wrong(line, "a tutorial begins with a step");
        }
    }

    TutorialClearCondition ConditionOf(StageDesign.Line line) =>
        Enum.TryParse<TutorialClearCondition>(line.Rest[0].Replace("-", ""), true, out var condition) ? condition : throw design.Wrong(line, $"no step ends with '{line.Rest[0]}'");

    void AddTo(StageTutorialAction step, StageDesign.Line line)
    {
        switch (line.Word)
        {
            case "show": step.HighlightCells.AddRange(line.Rest.SelectMany(text => ReadArea(line, text))); break;
            case "touch": step.ControlCells.AddRange(line.Rest.SelectMany(text => ReadArea(line, text))); break;
            case "hint": step.Recommends.Add(ReadDirCell(line)); break;
            case "hand": step.Hands.Add(ReadDirCell(line)); break;
            case "no-swap": step.ProhibitSwap = true; break;
            case "no-burst": step.ProhibitBurst = true; break;
            case "hud": HighlightOf(step, line) = true; break;
            case "point": ArrowOf(step, line) = true; break;
            case "say": step.TextBoxes.Add(ReadText(line)); break;
            default: throw design.Wrong(line, $"'{line.Word}' is not known");
        }
    }

    ref bool HighlightOf(StageTutorialAction step, StageDesign.Line line)
    {
        switch (line.Rest[0])
        {
            case "goals": return ref step.HighlightObjectiveGroup;
            case "moves": return ref step.HighlightActionCount;
            case "eraser": return ref step.HighlightEraserButton;
            case "scissors": return ref step.HighlightScissorsButton;
            case "hammer": return ref step.HighlightHammerButton;
            default: throw design.Wrong(line, $"nothing is called '{line.Rest[0]}'");
        }
    }

    ref bool ArrowOf(StageTutorialAction step, StageDesign.Line line)
    {
        switch (line.Rest[0])
        {
            case "moves": return ref step.ActionCountArrow;
            case "eraser": return ref step.EraserButtonArrow;
            case "scissors": return ref step.ScissorsButtonArrow;
            case "hammer": return ref step.HammerButtonArrow;
            default: throw design.Wrong(line, $"nothing is called '{line.Rest[0]}'");
        }
    }

    /// <summary>A cell, or two corners joined by a dash.</summary>
    IEnumerable<PointI> ReadArea(StageDesign.Line line, string text)
    {
        var corners = text.Split('-');
        var (from, to) = (design.ReadCell(line, corners[0]), design.ReadCell(line, corners[^1]));
        for (var y = from.y; y <= to.y; y++)
            for (var x = from.x; x <= to.x; x++)
                yield return new(x, y);
    }

    StageTutorialAction.DirCell ReadDirCell(StageDesign.Line line)
    {
        var direction = Array.IndexOf(directionWords, line.Rest[^1]);
        return direction >= 0 ? new(design.ReadCell(line, line.Rest[0]), direction) : throw design.Wrong(line, $"'{line.Rest[^1]}' is no direction");
    }

    /// <summary>"TEXT at X,Y size WxH".</summary>
    StageTutorialAction.TextBox ReadText(StageDesign.Line line) =>
        line.Rest is [var text, "at", var place, "size", var size] && place.Split(',') is [var x, var y] && size.Split('x') is [var width, var height]
            ? new(text, new(design.ReadFloat(line, width), design.ReadFloat(line, height)), new(design.ReadFloat(line, x), design.ReadFloat(line, y)))
            : throw design.Wrong(line, "a text reads 'say TEXT at X,Y size WxH'");
}
