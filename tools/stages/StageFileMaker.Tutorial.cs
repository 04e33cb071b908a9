/*
 * Turns the lesson lines of a design into the stage file's StageTutorialInfo, one action for each
 * "step" line. AddTutorial takes the lines in order; apart from "turn-over", which holds for the
 * whole lesson, a line that begins no step changes the latest one, so the order of the lines
 * carries meaning. AddTo picks the member to fill by the line's word and leaves the reading to
 * helpers that check the words and cells. A line that doesn't fit throws design.Wrong, which ends
 * the making of the stage file.
 */
namespace Stages;

// Reads the steps of a stage's lesson.
sealed partial class StageFileMaker
{
    /// <summary>
    /// A word's index is what DirCell gets as its direction, so the order must stay. The two lists
    /// number differently: "right" is 3 here but 2 in sideWords.
    /// </summary>
    static readonly string[] directionWords = ["here", "up", "down", "right", "left"];
    static readonly string[] sideWords = ["above", "below", "right", "left"];

    void AddTutorial(string stageId)
    {
        // A stage without a lesson returns before its id is entered in ClearedStageId.
        if (design.Tutorial.Count == 0) return;
        file.StageTutorialInfo.ClearedStageId.Add(stageId);
        foreach (var line in design.Tutorial)
        {
            // The count is taken before the new step is added, so the ids run "1", "2", "3" in the
            // order of the lines.
            if (line.Word == "step") file.StageTutorialInfo.Actions.Add(new() { Id = $"{file.StageTutorialInfo.Actions.Count + 1}", Condition = ConditionOf(line) });
            else if (line.Word == "turn-over") file.StageTutorialInfo.TurnOver = true;
            else if (file.StageTutorialInfo.Actions is [.., var step]) AddTo(step, line);
            else throw design.Wrong(line, "a tutorial begins with a step");
        }
    }

    /// <summary>
    /// Dashes are dropped and case is ignored, so "some-word" would find a member SomeWord. The
    /// message can use Rest[0], as ValueOf has already refused a line without exactly one word.
    /// </summary>
    TutorialClearCondition ConditionOf(StageDesign.Line line) =>
        Enum.TryParse<TutorialClearCondition>(ValueOf(line).Replace("-", ""), ignoreCase: true, out var condition)
            ? condition
            : throw design.Wrong(line, $"no step ends with '{line.Rest[0]}'");

    string ValueOf(StageDesign.Line line) => line.Rest is [var value] ? value : throw design.Wrong(line, $"'{line.Word}' wants one word");

    void AddTo(StageTutorialAction step, StageDesign.Line line)
    {
        // Cases that add to a list may come several times in a step and pile up; those that assign
        // a single value keep the last one.
        switch (line.Word)
        {
            case "show": step.HighlightCells.AddRange(line.Rest.SelectMany(text => ReadArea(line, text))); break;
            case "touch": step.ControlCells.AddRange(line.Rest.SelectMany(text => ReadArea(line, text))); break;
            case "aim": step.AimTargetCells.AddRange(line.Rest.SelectMany(text => ReadArea(line, text))); break;
            case "hint": AddHint(step, line); break;
            case "hand": step.Hands.AddRange(ReadDirCells(line, directionWords)); break;
            case "arrow": step.Arrows.AddRange(ReadDirCells(line, sideWords)); break;
            case "no-swap": step.ProhibitSwap = true; break;
            case "no-burst": step.ProhibitBurst = true; break;
            // HighlightOf returns the flag itself by reference, so this assignment sets it in the
            // step.
            case "hud": HighlightOf(step, line) = true; break;
            case "point": ArrowOf(step, line) = true; break;
            // The line gives the place before the size, but ReadPlaced hands over the size first:
            // "at 1,2 size 3x4" arrives as size (3, 4) and place (1, 2).
            case "say": step.TextBoxes.Add(ReadPlaced<StageTutorialAction.TextBox>(line, (text, size, place) => new(text, size, place))); break;
            case "picture": step.Images.Add(ReadPlaced<StageTutorialAction.Image>(line, (name, size, place) => new(PathOf(name), size, place))); break;
            case "template": step.TemplateId = ValueOf(line); break;
            case "lasts": step.WaitingTime = design.ReadFloat(line, ValueOf(line)); break;
            case "pause-before": step.DelayBefore = design.ReadFloat(line, ValueOf(line)); break;
            case "pause-after": step.DelayAfter = design.ReadFloat(line, ValueOf(line)); break;
            case "scene": step.WaitForScene = design.ReadInt(line, ValueOf(line)); break;
            case "when" when line.Rest is ["no-goal-move"]: step.StartCondition = TutorialStartCondition.PlayableColorObjectiveNotExist; break;
            default: throw design.Wrong(line, $"'{line.Word}' is not known");
        }
    }

    ref bool HighlightOf(StageTutorialAction step, StageDesign.Line line)
    {
        switch (ValueOf(line))
        {
            case "goals": return ref step.HighlightObjectiveGroup;
            case "moves": return ref step.HighlightActionCount;
            case "eraser": return ref step.HighlightEraserButton;
            case "scissors": return ref step.HighlightScissorsButton;
            case "hammer": return ref step.HighlightHammerButton;
            default: throw design.Wrong(line, $"nothing is called '{line.Rest[0]}'");
        }
    }

    /// <summary>
    /// Works like HighlightOf but knows no "goals", so "point goals" is refused where "hud goals"
    /// is accepted.
    /// </summary>
    ref bool ArrowOf(StageTutorialAction step, StageDesign.Line line)
    {
        switch (ValueOf(line))
        {
            case "moves": return ref step.ActionCountArrow;
            case "eraser": return ref step.EraserButtonArrow;
            case "scissors": return ref step.ScissorsButtonArrow;
            case "hammer": return ref step.HammerButtonArrow;
            default: throw design.Wrong(line, $"nothing is called '{line.Rest[0]}'");
        }
    }

    /// <summary>Reads a cell, or an area given by two corners with a dash between them.</summary>
    IEnumerable<PointI> ReadArea(StageDesign.Line line, string text)
    {
        // Without a dash the split gives one part, which then serves as both corners and yields a
        // single cell.
        var corners = text.Split('-');
        var (from, to) = (ReadStageCell(line, corners[0]), ReadStageCell(line, corners[^1]));
        // Both corners are included, row by row: (1, 2) and (3, 3) give six cells, beginning with
        // (1, 2), (2, 2), (3, 2). The loops only count up, so the first corner must hold the
        // smaller x and y.
        for (var y = from.y; y <= to.y; y++)
            for (var x = from.x; x <= to.x; x++)
                yield return new(x, y);
    }

    PointI ReadStageCell(StageDesign.Line line, string text) =>
        design.ReadCell(line, text) is var cell && Coordinates.IsInside(design.Size, cell) ? cell : throw design.Wrong(line, $"{text} lies outside the stage");

    void AddHint(StageTutorialAction step, StageDesign.Line line)
    {
        step.Recommends.AddRange(ReadDirCells(line, directionWords));
        // Compares all hints of the step, not just this line's, so a second line for the same cell
        // is refused even with another direction.
        if (step.Recommends.DistinctBy(hint => hint.Position).Count() < step.Recommends.Count) throw design.Wrong(line, "a cell is hinted twice");
    }

    /// <summary>Reads cells, followed by one word that holds for all of them.</summary>
    List<StageTutorialAction.DirCell> ReadDirCells(StageDesign.Line line, string[] words) =>
        line.Rest is [_, .., var word] && Array.IndexOf(words, word) is >= 0 and var direction
            ? [.. line.Rest[..^1].Select(text => new StageTutorialAction.DirCell(ReadStageCell(line, text), direction))]
            : throw design.Wrong(line, $"'{line.Word}' wants cells and one of {string.Join(", ", words)}");

    /// <summary>Reads something with its place and size: "NAME at X,Y size WxH".</summary>
    T ReadPlaced<T>(StageDesign.Line line, Func<string, PointF, PointF, T> make) =>
        line.Rest is [var name, "at", var place, "size", var size] && place.Split(',') is [var x, var y] && size.Split('x') is [var width, var height]
            ? make(name, new(design.ReadFloat(line, width), design.ReadFloat(line, height)), new(design.ReadFloat(line, x), design.ReadFloat(line, y)))
            : throw design.Wrong(line, $"it reads '{line.Word} NAME at X,Y size WxH'");

    static string PathOf(string sprite) => $"Assets/Varnok/Resources/{sprite}.svg";
}
