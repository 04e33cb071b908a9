/*
 * Plays each lesson on one drawing host and saves a picture of every step, then joins the pictures
 * into numbered sheets. Run lets LessonTrial do the steps, and its local Shoot is called for each
 * of them and notes caption and file in a shared list. The sheets are drawn from that list after
 * the last lesson.
 */
namespace Workbench;

/// <summary>Draws every step of every lesson, as single pictures and on sheets with many of them. The partners take turns.</summary>
[Command("--lesson-sheet DIR [--stage ID] [--language CODE]", "pictures of all steps of the stages' lessons")]
public static class LessonSheet
{
    const float FRAME = 0.1f;

    /// <summary>The seconds until the camera stands still, and until the text box of a step has its full size.</summary>
    const float ENTRANCE = 1.4f, SETTLING = 0.7f;

    public static int Run(Arguments arguments)
    {
        var folder = arguments.MakeFolder("--lesson-sheet");
        using var host = new EngineHost(Launch.DrawingOptions(arguments));
        host.LoadFirstScene("StageTrial");
        // The figures' modules have to be in place before the first trial starts.
        AddFigures();
        I18N.ChangeLanguage(Picture.Language(arguments));

        List<(string Caption, string File)> pictures = [];
        foreach (var (index, row) in LessonTrial.RowsFor(arguments).Index())
        {
            var info = StagePlayInfo.CreateWithRow(row);
            // Even places in the list get the partner with the value 0, odd ones the partner with
            // 1.
            info.Partner = (PartnerCharacter)(index % 2);
            using var pupil = new LessonTrial(host, info, FRAME);
            pupil.Wait(ENTRANCE);
            // A stuck lesson ends the whole run before any sheet is written.
            if (!pupil.FollowAll(Shoot)) throw new InvalidDataException($"The lesson of {row.Id} gets stuck");

            void Shoot(StageTutorialAction step)
            {
                // Without this wait the text box would be caught while it is still growing.
                pupil.Wait(SETTLING);
                pictures.Add(($"{row.Id} {step.Id}", Path.Combine(folder, "steps", $"{row.Id}-{step.Id}.png")));
                ScreenCapture.Save(pictures[^1].File);
                host.Step(FRAME);
            }
        }
        // Chunk leaves the last sheet partly filled: with room for 12, 30 pictures would give
        // sheets of 12, 12 and 6.
        foreach (var (index, sheet) in pictures.Chunk(ContactSheet.Capacity).Index())
            File.WriteAllBytes(Path.Combine(folder, $"lessons-{index + 1}.png"), ContactSheet.Draw(sheet, (float)Screen.Width / Screen.Height));
        Console.WriteLine($"{pictures.Count} steps in {folder}");
        return 0;
    }

    static void AddFigures()
    {
        VarnokModuleGroup.Service.Add(new StorageModule<CostumeStorage>(), ModulePriority.Default);
        VarnokModuleGroup.Service.Add(new StorageModule<StoryStorage>(), ModulePriority.Default);
        // The tables are loaded after the storages are added and before the modules that follow; a
        // failed load stops the run here.
        if (!GameData.Load()) throw new InvalidDataException("The tables of the game cannot be read");
        IModule[] modules = [new StageProgressModule(), new RigModule(), new UICharacterManager()];
        foreach (var module in modules) VarnokModuleGroup.Service.Add(module, ModulePriority.Default);
    }
}
