/*
 * Measures the opening of the wardrobe, first as it is, then filled up to 300 cells, and the
 * scrolling of its cosmetics. Afterwards it travels between title and town again and again,
 * opening the wardrobe on each visit, and prints the textures. Open and Close send a request and
 * leave the waiting to Wait, which also finds the longest frame. The sale entries made by
 * AddHairStyles are removed before the visits begin.
 */
using System.Collections;
using System.Diagnostics;
using Varnok.Common;

namespace Workbench;

/// <summary>Measures a wardrobe far fuller than the story can make it, and the textures that visits to the town leave behind.</summary>
[Bench("wardrobe", "opening and scrolling 300 cells, and twenty visits to the town")]
static class WardrobeBench
{
    const int Cells = 300, Frames = 600, Visits = 20;

    public static int Run(Arguments arguments) => TownRun.With(arguments, host =>
    {
        BenchLine.Print("opening as shipped: its longest frame", Open(host), "ms", 33);
        Close(host);
        var added = AddHairStyles();
        BenchLine.Print($"opening {Cells} cells for the first time", Open(host), "ms", 100);
        Close(host);
        BenchLine.Print("and again", Open(host), "ms", 100);

        SceneNodeEx.Find<Toggle>("WardrobeCanvas/CosmeticTab")!.OnPointerClick(new());
        // Lets 360 frames pass after the change of tab, so that its first frames stay out of the
        // scrolling figures.
        for (var i = 0; i < Cells + 60; i++) host.Step();
        var mostCalls = 0;
        var scrolling = Chore.Execute(Scroll(SceneNodeEx.Find<ScrollRect>("WardrobeCanvas/CosmeticContent")!));
        BenchLine.Frames(host, Frames, "scrolling", 2);
        BenchLine.Print("draw calls at most", mostCalls, "", 40);
        scrolling.Cancel();
        Close(host);
        added.ForEach(CostumeSaleDB.Remove);

        for (var visit = 1; visit <= BenchLine.Times(Visits); visit++)
        {
            new AppStateModule.ExitCall().Dispatch();
            var toTown = TitleBench.RunUntil(host, "TitleCanvas/TownButton");
            TitleBench.Settle(host);
            // The first two visits and the twentieth are enough to compare: textures that pile up
            // show as a rise between them.
            if (visit is 1 or 2 or Visits) BenchLine.Textures($"at the title after {visit} visits", null);
            TitleBench.Click(toTown);
            TitleBench.RunUntil(host, "TownMenuCanvas/PlayStage");
            TitleBench.Settle(host);
            Open(host);
            Close(host);
        }
        return 0;

        IEnumerator Scroll(ScrollRect list)
        {
            while (true)
            {
                // Halving the time makes the sweep slower, and halving the sine keeps the position
                // between 0 and 1.
                list.VerticalPosition = 0.5f + MathF.Sin(Time.Now / 2) / 2;
                yield return null;
                mostCalls = Math.Max(mostCalls, FrameStats.DrawCalls);
            }
        }
    });

    /// <summary>Adds many hair styles and returns their keys.</summary>
    static List<string> AddHairStyles()
    {
        var styles = RigDB.GetRow("ziriz").Cosmetics;
        // Counts what the wardrobe already offers: with 40 valid costumes, 260 are missing. More
        // than 300 would make Enumerable.Range throw, as its count must not be negative.
        var missing = Cells - GameSystem.FindModule<WardrobeModule>()!.GetAllValidCostumes("ziriz").Values.Sum(items => items.Count);
        return [.. Enumerable.Range(0, missing).Select(Add)];

        string Add(int number)
        {
            // The list grows by one with each call, so the index stays valid even past the styles
            // it began with, as long as there was one. With 30 at first, number 30 clones the copy
            // "bench0".
            var style = styles[number].Clone();
            // The new Id gives the clone a key of its own, which the sale entry below and its
            // later removal depend on.
            style.Id = $"bench{number}";
            styles.Add(style);
            var key = CostumeItem.GetUniqueKey(CostumeItemType.Cosmetic, "ziriz", style.Id);
            CostumeSaleDB.AddOrUpdate(key, new(CostumeItemType.Cosmetic, "ziriz", style.Id) { IsOnSale = true, Price = new() { EventTicket = number + 1 } });
            return key;
        }
    }

    /// <summary>Opens the wardrobe. Returns the longest frame in milliseconds, without the time in the graphics library.</summary>
    static double Open(EngineHost host)
    {
        new WardrobeCanvasController.EnterRequest().Request();
        return Wait(host, untilOpen: true);
    }

    static void Close(EngineHost host)
    {
        new BackKeyModule.CloseWardrobeCall().Dispatch();
        Wait(host, untilOpen: false);
    }

    /// <summary>Runs until the wardrobe is open or closed. Its pages are read in real time, so this may take many frames.</summary>
    static double Wait(EngineHost host, bool untilOpen)
    {
        var longest = 0.0;
        var began = Stopwatch.GetTimestamp();
        // Counts down only in frames where the wardrobe is in the wanted state, so it runs for 40
        // such frames. These count towards the longest frame too.
        for (var framesAfter = 40; framesAfter > 0;)
        {
            if (Stopwatch.GetElapsedTime(began).TotalSeconds > 30) throw new TimeoutException("The wardrobe neither opens nor closes");
            host.Step(0.02f);
            longest = Math.Max(longest, FrameStats.EngineMs - FrameStats.GraphicsMs);
            // The pattern yields true or false, which is compared with the wanted state. A tab
            // that doesn't exist therefore counts as closed, just like an inactive one.
            if (SceneNodeEx.Find("WardrobeCanvas/CosmeticTab") is { ActiveInHierarchy: true } == untilOpen) framesAfter--;
        }
        return longest;
    }
}
