/*
 * Checks each chosen lesson in two ways and exits with 1 when there is any fault. FindOverflows
 * fills one text box with all texts of the lesson and measures them; FindBadBoards plays the
 * lesson once per seed through Follow. Follow drives a LessonTrial, while LessonMoves judges the
 * steps and Landings counts the boosters' messages. It returns the first fault it meets, or null.
 */
namespace Workbench;

/// <summary>
/// Follows every lesson on many boards, with all three boosters chosen. Players can't leave a lesson, so one that gets stuck on a single
/// board is faulty, and so is a step that wastes a move or a tool. Also finds texts that don't fit into their boxes.
/// </summary>
[Command("--check-lessons SEEDS [--stage ID]", "follows every stage's lesson on many boards, and measures its texts", Brief = "1 --stage Main_002")]
public static class LessonCheck
{
    const float FRAME = 1f / 20;

    public static int Run(Arguments arguments)
    {
        using var host = new EngineHost(Launch.HeadlessOptions(arguments));
        host.LoadFirstScene("StageTrial");
        var seeds = arguments.Count("--check-lessons", otherwise: 1);
        var rows = LessonTrial.RowsFor(arguments);
        // The query is lazy and Tell returns true for every fault, so Count prints each one as it
        // is found and adds it up.
        var faults = rows.SelectMany(row => FindOverflows(row).Concat(FindBadBoards(host, row, seeds))).Count(Tell);
        Console.WriteLine($"{rows.Count} lessons on {seeds} boards each: {faults} faults");
        return faults == 0 ? 0 : 1;

        static bool Tell(string fault)
        {
            Console.WriteLine(fault);
            return true;
        }
    }

    /// <summary>
    /// The seeds run from 1 to the given number, and a board yields one line at most. The seed in
    /// that line is the one to use for repeating the fault.
    /// </summary>
    public static IEnumerable<string> FindBadBoards(EngineHost host, StageRow row, int seeds) =>
        from seed in Enumerable.Range(1, seeds)
        let fault = Follow(host, row, (uint)seed)
        where fault != null
        select $"{row.Id}, seed {seed}: {fault}";

    /// <summary>Lists the texts of a lesson that don't fit, in every language and as each of the two partners says them.</summary>
    public static List<string> FindOverflows(StageRow row)
    {
        List<string> faults = [];
        // One box serves all texts, so what is measured is the layout that Fill gives it, not an
        // estimate.
        var node = TemplatePool.Spawn(TutorialTextBox.TEMPLATE, "UIRoot")!;
        var (box, text, language) = (node.GetComponent<TutorialTextBox>()!, node.Transform.FindBelow("Text")!.GetComponent<Text>()!, I18N.Code);
        foreach (var words in LessonTrial.StepsOf(row).SelectMany(step => step.TextBoxes))
            foreach (var code in Enum.GetValues<LangCode>())
                foreach (var partner in (PartnerCharacter[])[PartnerCharacter.Ziriz, PartnerCharacter.Vudivu])
                {
                    // The language has to change before Fill, which puts the words into the box.
                    I18N.Code = code;
                    StageTutorial.Fill(box, words, partner);
                    var fit = text.Measure();
                    // A text fails in two ways: a word is too long for a line and gets broken, or
                    // the lines together are higher than the box.
                    if (fit.BrokeWord || fit.Size.Y > text.RectTr.Rect.height) faults.Add($"{row.Id}: {words.Text} of {partner} does not fit in {code}");
                }
        // The language is shared by the whole program, so it must be put back before the boards
        // are played.
        I18N.Code = language;
        box.SetRectWithoutCharacter(0, 0);
        TemplatePool.Despawn(node);
        return faults;
    }

    static string? Follow(EngineHost host, StageRow row, uint seed)
    {
        // Seeding comes before the trial is made, so that the board depends on the seed.
        EngineRandom.Seed(seed);
        var info = StagePlayInfo.CreateWithRow(row);
        info.UseBooster1 = info.UseBooster2 = info.UseBooster3 = true;
        info.InfiniteBooster1 = info.InfiniteBooster2 = info.InfiniteBooster3 = true;
        var landings = new Landings();
        // The counter is added before the trial exists, so that it also hears a landing at the
        // very start.
        VarnokModuleGroup.Stage.Add(landings, ModulePriority.Default);
        using var pupil = new LessonTrial(host, info, FRAME);
        var (stage, isEarly, moves) = (pupil.Trial.Stage, false, new LessonMoves(pupil.Trial.Domain));
        if (!pupil.Lesson.HasNextTutorial()) return "the lesson does not begin";
        if (!pupil.FollowAll(Look)) return DescribeStop(pupil);
        if (isEarly) return "the boosters land during the lesson";
        // "&&" binds tighter than "||": the wait ends when the stage is finished, or when the
        // boosters have landed and the board is at rest again.
        if (!pupil.Until(() => stage.IsFinished || landings.Count > 0 && pupil.Trial.IsReady)) return "the boosters do not land";
        // Judge looks at the step before the one it is given, so the last step is only judged by
        // this extra call with null.
        moves.Judge(next: null);
        if (moves.Waste != null) return moves.Waste;

        // After the lesson the player is free again, so any move must be possible.
        var made = stage.ActionCount;
        // A move is tried each time the board is ready, until the count of actions rises. Whether
        // that happened is read from the count below, not from the result of Until.
        pupil.Until(() =>
        {
            if (pupil.Trial.IsReady && pupil.Trial.Domain.Adviser.GetMoves().FirstOrDefault() is var (cell, dir))
                pupil.Do(LessonHand.Move(pupil.Trial.Domain, cell, dir));
            return stage.ActionCount > made || stage.IsFinished;
        });
        // A stage that is already finished needs no further move and passes.
        return stage.ActionCount == made && !stage.IsFinished ? "the board takes no move afterwards"
            : landings.Count > 1 ? "the boosters land twice"
            : null;

        void Look(StageTutorialAction step)
        {
            // Once set, the flag stays set, so a landing seen at any step is reported after the
            // lesson.
            isEarly |= landings.Count > 0;
            moves.Judge(step);
        }
    }

    /// <summary>
    /// The finished stage is asked for first, since a play that is over would otherwise be reported
    /// as a missing or stuck step.
    /// </summary>
    static string DescribeStop(LessonTrial pupil) =>
        pupil.Trial.Stage.IsFinished ? "the play is over before the lesson"
        : pupil.Lesson.ShownStep is not { } step ? "the next step does not come"
        : $"stuck at step {step.Id}, on {string.Join(" and ", step.ControlCells.Select(cell => $"{pupil.Trial.Domain.Grid.GetTile(cell)} at {cell}"))}";

    sealed class Landings : Module
    {
        public int Count { get; private set; }

        /// <summary>
        /// One message is expected per play although three boosters are chosen, so a count of 2
        /// means a second landing.
        /// </summary>
        [Handler] void Handler(StageEnterDirect.BoosterDeployed msg) => Count++;
    }
}
