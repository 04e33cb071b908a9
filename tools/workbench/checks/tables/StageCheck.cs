/*
 * Goes over the stage table, the file that each stage names, the tutorial gimmicks and the
 * difficulty tables, and reports broken rules through TableProblems, so that one mistake does not
 * hide the next. Run loads the preset of lesson templates once and hands it to CheckFile for each
 * stage, because steps there may name a template by its id. Steps of the preset and of stage files
 * both pass through CheckStep, but only those of stage files are checked for where they lie.
 * CheckDifficulty stands apart and reads no stage. The game's tables must be loaded before Run.
 */
namespace Workbench;

/// <summary>Checks the table of stages, their lessons, and the levels of difficulty.</summary>
static class StageCheck
{
    /// <summary>
    /// The ranges of the difficulty table must end exactly here, so a higher value also needs rows
    /// that reach it.
    /// </summary>
    const int HIGHEST_LEVEL = 130;
    /// <summary>
    /// Both are in cells. As y grows downwards, a head starts HEAD_HEIGHT before the y of its box,
    /// and an area may reach a little above row 0, by less than TOP_MARGIN.
    /// </summary>
    const float HEAD_HEIGHT = 0.8f, TOP_MARGIN = 0.3f;

    /// <summary>The edges of the place that the goals take up, in cells, with room for the guide's hair.</summary>
    const float GOALS_RIGHT = 0.5f, GOALS_BOTTOM = 5.8f;
    const string PRESET = "Stage/StageEditorTutorialActionPreset";

    [ChecksTables]
    public static void Run(TableProblems problems)
    {
        var preset = StageTutorialPreset.Load();
        // A preset that cannot be read is reported, and the checks go on without it; each step
        // that names a template is then reported too.
        problems.At(PRESET, "").Expect(preset != null, "it cannot be read");
        foreach (var template in preset?.Templates ?? []) CheckStep(problems.At(PRESET, template.Id), template);
        // Stage numbers need to be unique only within a group. Add returns false for a pair that
        // is already in the set, so the later of two equal rows gets the complaint.
        var numbers = new HashSet<(string, int)>();
        foreach (var row in GameDB.StageTable.Rows)
        {
            var at = problems.At("CSV/Stage/Stage", row.Id);
            at.Expect(numbers.Add((row.Group, row.StageNumber)), $"group {row.Group} has two stages {row.StageNumber}");
            CheckFile(at, row.File, preset);
            at.Refers("TutorialGimmick", row.TutorialGimmick, name => GameDB.TutorialGimmickTable.Rows.Exists(gimmick => gimmick.TutorialGimmick == name));
        }
        // The link runs both ways: a stage names its gimmick, and a gimmick gives the number of
        // its main stage. Where that stage exists, the two must agree.
        foreach (var row in GameDB.TutorialGimmickTable.Rows)
            if (GameDB.StageTable.Rows.Find(stage => stage.Group == StagePlayInfo.MAIN_GROUP && stage.StageNumber == row.MainStageNumber) is { } stage)
                problems.At("CSV/TutorialGimmick/TutorialGimmick", row.Id).Expect(stage.TutorialGimmick == row.TutorialGimmick, $"stage {stage.Id} introduces another gimmick");
        CheckDifficulty(problems);
    }

    static void CheckFile(TableProblems.Row at, string name, StageTutorialPreset? preset)
    {
        var file = StageFile.Load(name, noDetail: false, loadFromHdd: false);
        at.Expect(file != null, $"its file {name} is missing or cannot be read");
        foreach (var step in file?.StageTutorialInfo.Actions ?? [])
        {
            CheckStep(at, step);
            at.Refers("its lesson", step.TemplateId, id => preset?.FindTemplate(id) != null);
            foreach (var area in AreasOf(step))
            {
                at.Expect(area.yMin > -TOP_MARGIN, "its lesson reaches out of the window");
                // It is enough to keep clear on one side. An area from x 0.6 passes at any height,
                // and one from x 0 passes if it starts below y 5.8, but one from x 0.4 and y 5 is
                // reported.
                at.Expect(area.xMin > GOALS_RIGHT || area.yMin > GOALS_BOTTOM, "its lesson comes too near to the goals");
                foreach (var cell in step.HighlightCells)
                    at.Expect(!area.Overlaps(new(cell.x, cell.y, 1, 1)), $"its lesson covers the bright cell {cell}");
            }
        }
    }

    /// <summary>The places that a step covers, in cells: its pictures, its text boxes, and the guide's head above each box.</summary>
    static IEnumerable<Rect> AreasOf(StageTutorialAction step) =>
    [
        .. step.Images.Select(image => new Rect(image.Position.x, image.Position.y, image.Size.x, image.Size.y)),
        .. step.TextBoxes.Select(box => new Rect(box.Position.x, box.Position.y, box.Size.x, box.Size.y)),
        .. step.TextBoxes.Select(box => new Rect(box.Position.x, box.Position.y - HEAD_HEIGHT, box.Size.y, HEAD_HEIGHT)),
    ];

    static void CheckStep(TableProblems.Row at, StageTutorialAction step)
    {
        foreach (var box in step.TextBoxes)
        {
            at.Refers("its lesson", box.Text, I18N.IsExist);
            // Each lesson text needs a second version for this partner: "tutorial_swap" also asks
            // for "tutorial_vudivu_swap". An id without "tutorial_" stays as it is, and is merely
            // looked up again.
            at.Refers("Vudivu's lesson", box.Text?.Replace("tutorial_", "tutorial_vudivu_"), I18N.IsExist);
        }
        foreach (var image in step.Images)
            at.Refers("its lesson", image.SpritePath, path => Resources.Exists(EnginePath.ProjectToResourcePath(path) ?? "", typeof(Sprite)));
    }

    /// <summary>Checks that every level of difficulty belongs to a row, and that every row has its weights.</summary>
    static void CheckDifficulty(TableProblems problems)
    {
        // The first level that no row has covered yet. With the rows sorted by From, a gap or an
        // overlap shows as a difference: after 1 to 10, a row from 12 is reported because 11 was
        // due. Counting then goes on from that row's own end, so one gap does not make the rows
        // after it fail.
        var next = 1;
        foreach (var row in GameDB.DifficultyTable.Rows.OrderBy(row => row.From))
        {
            var at = problems.At("CSV/Difficulty/Difficulty", row.Id);
            at.Expect(row.From == next, $"it begins at level {row.From}, not at {next}");
            for (var colors = 3; colors <= 6; colors++)
                at.Expect(GameDB.DifficultyDataTable.Rows.Exists(data => data.Difficulty == row.Id && data.ColorCount == colors), $"there are no weights for {colors} colours");
            next = row.To + 1;
        }
        // When the last row ends at 130, next is 131. An empty table leaves next at 1 and is
        // reported as ending at 0.
        problems.At("CSV/Difficulty/Difficulty", "").Expect(next == HIGHEST_LEVEL + 1, $"the levels end at {next - 1}, not at {HIGHEST_LEVEL}");
        // The other direction: weights must not belong to a difficulty that has no row.
        foreach (var row in GameDB.DifficultyDataTable.Rows)
            problems.At("CSV/DifficultyData/DifficultyData", row.Id).Refers("Difficulty", row.Difficulty, GameDB.DifficultyTable.Contains);
    }
}
