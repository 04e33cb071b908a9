/*
 * Measures the house in the town under load, then the time and memory that changes of map cost.
 * Chores make the people roam and drag the view while BenchLine.Frames runs the host. They are
 * cancelled before the maps change, so that the second part measures the change alone. Memory is
 * printed after the first changes and again after many more, so that growth shows as a difference
 * between the two.
 */
using System.Collections;

namespace Workbench;

/// <summary>Measures the renovated house while six people walk and the view is dragged, and the change to another map.</summary>
[Bench("town", "six walkers in the house, and changes of map")]
static class TownBench
{
    const int Frames = 600, Walkers = 6;

    static readonly string[] guests = ["pomma", "nilo", "fenn", "marina", "kayla", "riruva"];

    public static int Run(Arguments arguments) => TownRun.With(arguments, host =>
    {
        Measure(host);
        return 0;
    });

    static void Measure(EngineHost host)
    {
        // Chats would send the walkers to cells that the guests occupy.
        GameSystem.FindModule<TownInteraction>()!.LockAutoPlay(TownInteraction.AutoPlayLock.Tutorial);
        var people = GameSystem.FindModule<CharacterViewModule>()!;
        // Fills up to six: with two people already there, the first four guests join. With six or
        // more, Take gets zero or less and adds none.
        foreach (var guest in guests.Take(Walkers - people.GetCharacters().Count))
            people.CreateCharacter(guest, new TownCharacter { Name = guest }.CreateObject(people.GetViewObject().Transform))!.SetRandomMovablePosition();
        // The people are asked for again here, so the new guests roam too. The list keeps the
        // chores so that they can be cancelled.
        List<Chore> chores = [Chore.Execute(DragInCircles), .. people.GetCharacters().Select(character => Chore.Execute(Roam, character))];
        BenchLine.Frames(host, Frames, $"{Walkers} walkers, view dragged", 2);
        BenchLine.Print("draw calls", FrameStats.DrawCalls, "", 40);
        BenchLine.Textures("in the house", 256);
        chores.CancelAll();
        // The dragging chore never lifts the pointer itself, as its loop has no end.
        Input.Inject(new(InputKind.PointerUp));

        var town = GameSystem.FindModule<TownModule>()!;
        BenchLine.Print("a change of map, until it is drawn", BenchLine.Milliseconds(5, Change) / 1000, "s", 0.5);
        PrintMemory("after 5 changes");

        // An even number, to end on the map of the beginning.
        for (var i = 0; i < BenchLine.Times(46); i++) Change();
        PrintMemory("after 51 changes");

        void Change()
        {
            // Goes from the attic to the house, and from any other map to the attic.
            town.LoadScene(town.CurrentRegionId, town.CurrentMap == "ZirizAttic" ? "ZirizHouse" : "ZirizAttic", doResourceUnload: true);
            host.Step();
        }

        void PrintMemory(string when)
        {
            // Settling comes first, and the forced collection leaves out objects that nothing
            // holds any more.
            TitleBench.Settle(host);
            BenchLine.Print("heap " + when, GC.GetTotalMemory(forceFullCollection: true) / (1024.0 * 1024), "MB", null);
            BenchLine.Textures(when, null);
        }
    }

    static IEnumerator Roam(Character character)
    {
        var grid = SceneNodeEx.Find<GridMap>("2DRoot/GridMap")!;
        while (true)
        {
            var goal = grid.GetRandomMovablePosition(character);
            // Without a free goal it waits as long as one cell takes to walk and asks again. The
            // loop must yield on both paths, or it would never return control.
            if (goal == PointI.MinusOne) yield return WaitFor.GameSeconds(Character.WALK_CELL_DURATION);
            else yield return character.PlayMove(goal);
        }
    }

    static IEnumerator DragInCircles()
    {
        var middle = new Vector2(Screen.Width, Screen.Height) / 2;
        Input.Inject(new(InputKind.PointerDown) { Position = middle });
        while (true)
        {
            yield return null;
            // A circle of radius 150 around the middle: at time 0 the offset is (0, 150).
            Input.Inject(new(InputKind.PointerMove) { Position = middle + 150 * new Vector2(MathF.Sin(Time.Now), MathF.Cos(Time.Now)) });
        }
    }
}
