/*
 * Times how a text component turns words into a mesh, by calling its build directly instead of
 * running frames. One text, one mesh and the local function Show serve the drawing measurements,
 * while the sizes are measured through TextMeasure. The order matters: the known letters are shown
 * once before they are timed, and the outline is added last because it would burden the
 * measurements before it.
 */
namespace Workbench;

/// <summary>Measures new texts: with letters that were drawn before, at many sizes, and a first screen in Korean.</summary>
[Bench("text", "new words and new letters")]
public static class TextBench
{
    sealed class BuiltText : Text
    {
        public void BuildNow(MeshBuilder mesh) => Build(mesh);
    }

    public static int Run(Arguments arguments)
    {
        using var host = new EngineHost(new() { Headless = true });
        var canvas = new SceneNode("Canvas", rect: true);
        canvas.AddComponent<Canvas>();
        var node = new SceneNode("Text", rect: true);
        node.Transform.SetParent(canvas.Transform, keepWorld: false);
        var text = node.AddComponent<BuiltText>();
        text.RectTr.SizeDelta = new(1200, 700);
        var mesh = new MeshBuilder();
        host.Step();

        string[] known = ["The quick brown fox jumps over lazy dogs", "Sphinx of black quartz, judge my vow now"];
        var turn = 0;
        foreach (var words in known) Show(words);
        // The two texts alternate, so the value differs from the one before, and their letters are
        // already known.
        var usual = BenchLine.Milliseconds(2001, () => Show(known[turn++ % 2]));
        BenchLine.Print("a new text of 40 known letters", usual, "ms", 0.05);

        var began = GC.GetAllocatedBytesForCurrentThread();
        for (var i = 0; i < 100; i++) Show(known[i % 2]);
        BenchLine.Print("allocated for it", (GC.GetAllocatedBytesForCurrentThread() - began) / 100.0, "bytes", 1);

        var asked = 0;
        var measuring = BenchLine.Milliseconds(101, () =>
        {
            // Each run measures another text, since results are remembered.
            var words = $"Sixty seconds left to sew the last {asked++} buttons on before the curtain rises over the runway";
            for (var size = 10; size < 50; size++) TextMeasure.Size(words, null, size, width: 400);
        });
        BenchLine.Print("measuring a text at 40 sizes", measuring, "ms", 2);

        var first = '가';
        var korean = BenchLine.Milliseconds(9, () =>
        {
            // Takes the next 600 characters of the Hangul syllables in each run, so no letter
            // repeats; nine runs use 5,400 of the 11,172.
            Show(string.Concat(Enumerable.Range(first, 600).Select(letter => (char)letter)));
            first += (char)600;
        });
        BenchLine.Print("a screen of 600 new Korean letters", korean, "ms", 60);
        // The rim is one shape around the whole number, so each new number is drawn anew.
        text.FontSize = 40;
        node.AddComponent<TextOutline>();
        // Counts up from 10000, so each number is new but has five digits: 1,001 runs end at
        // 11000.
        var coins = 10000;
        BenchLine.Print("a counter with a rim, one further", BenchLine.Milliseconds(1001, () => Show($"{coins++}")), "ms", 0.2);
        return 0;

        void Show(string words)
        {
            text.Value = words;
            mesh.Clear();
            text.BuildNow(mesh);
        }
    }
}
