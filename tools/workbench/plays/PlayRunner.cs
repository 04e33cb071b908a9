using System.Collections;

namespace Workbench;

/// <summary>Plays the game as a person would: every click and key goes the way of a real one.</summary>
[RunOrder(-2000)]
sealed partial class PlayRunner : ScriptComponent
{
    /// <summary>A step that has not succeeded by then fails the play.</summary>
    const float Patience = 30;

    PlayScript script = null!;
    PlayStep current;
    bool mayEnd;
    string waitingFor = "";
    float stepBegan;
    readonly List<string> complaints = [];

    public static PlayRunner Start(PlayScript script)
    {
        var node = new SceneNode("PlayRunner");
        KeepAcrossLoads(node);
        var runner = node.AddComponent<PlayRunner>();
        runner.script = script;
        EngineConsole.Printed += runner.Listen;
        runner.StartRoutine(runner.Play());
        return runner;
    }

    /// <summary>After the end: a play is good only when nothing was missed and nobody complained, on leaving neither.</summary>
    public int Judge(int exitCode)
    {
        EngineConsole.Printed -= Listen;
        if (complaints.Count == 0) return exitCode;
        Console.Error.WriteLine($"{script.File} did not go well:");
        foreach (var complaint in complaints) Console.Error.WriteLine("  " + complaint);
        return Math.Max(exitCode, 1);
    }

    protected override void OnUpdate()
    {
        if (Time.UnscaledNow - stepBegan > Patience && current.Verb != "wait") Fail(waitingFor);
    }

    protected override void OnQuit()
    {
        if (Enabled && !mayEnd) complaints.Add($"the program ended in line {current.Line}, '{current}'; where it should, the script says 'ends'");
        foreach (var missed in Resources.Missed) complaints.Add($"no {missed.Kind} {missed.Path}");
    }

    IEnumerator Play()
    {
        yield return null;
        for (var i = 0; i < script.Steps.Count; i++)
        {
            (current, stepBegan, waitingFor) = (script.Steps[i], Time.UnscaledNow, "it did not end");
            // The click that ends the program may do so before its own step is over.
            mayEnd |= script.Steps.Skip(i).Take(2).Any(step => step.Verb == "ends");
            var work = Do(current);
            while (work.MoveNext()) yield return work.Current;
        }
        mayEnd = true;
        Application.Quit();
    }

    IEnumerator Do(PlayStep step) => step.Verb switch
    {
        "wait" => Wait(step.Numbers() is [var seconds] ? seconds : throw Wrong("wants seconds")),
        "until" => Until(step.Rest),
        "click" => step.Numbers() is [var x, var y] ? Click(PlayTarget.FromPicture(x, y)) : ClickNode(step.Rest),
        "drag" => Drag(step.Numbers() is { Length: 4 or 5 } n ? n : throw Wrong("wants X1 Y1 X2 Y2 and perhaps seconds")),
        "moves" => Moves(step.Rest == "all" ? int.MaxValue : step.Numbers() is [var count] ? (int)count : throw Wrong("wants a number, or all")),
        "key" => Key(Enum.TryParse<KeyCode>(step.Rest, true, out var key) ? key : throw Wrong("names no key")),
        "type" => Type(step.Rest),
        "shot" => Shot(step.Rest),
        "log" => Log(step.Rest),
        // What can be clicked now, and what would do nothing.
        "controls" => Log(ControlListing.Dump()),
        "ends" => Ends(),
        _ => Quit()
    };

    static IEnumerator Wait(float seconds)
    {
        for (var end = Time.UnscaledNow + seconds; Time.UnscaledNow < end;) yield return null;
    }

    IEnumerator Until(string path)
    {
        waitingFor = $"there is no active node '{path}'";
        while (PlayTarget.Find(path) == null) yield return null;
    }

    IEnumerator ClickNode(string path)
    {
        SceneNode? node;
        while (true)
        {
            node = PlayTarget.Find(path);
            var cover = node == null ? null : PlayTarget.Cover(node, PlayTarget.Centre(node));
            waitingFor = node == null ? $"there is no active node '{path}'" : $"it cannot be clicked: {cover}";
            if (node != null && cover == null) break;
            yield return null;
        }
        var click = Click(PlayTarget.Centre(node));
        while (click.MoveNext()) yield return null;
    }

    static IEnumerator Click(Vector2 place)
    {
        Input.Inject(new(InputKind.PointerMove) { Position = place });
        yield return null;
        Input.Inject(new(InputKind.PointerDown) { Position = place });
        yield return null;
        yield return null;
        Input.Inject(new(InputKind.PointerUp) { Position = place });
        yield return null;
    }

    static IEnumerator Drag(float[] numbers) =>
        Drag(PlayTarget.FromPicture(numbers[0], numbers[1]), PlayTarget.FromPicture(numbers[2], numbers[3]), numbers.Length > 4 ? numbers[4] : 0.25f);

    static IEnumerator Drag(Vector2 from, Vector2 to, float seconds)
    {
        Input.Inject(new(InputKind.PointerDown) { Position = from });
        var began = Time.UnscaledNow;
        while (Time.UnscaledNow < began + seconds)
        {
            yield return null;
            Input.Inject(new(InputKind.PointerMove) { Position = EngineMath.Lerp(from, to, (Time.UnscaledNow - began) / seconds) });
        }
        Input.Inject(new(InputKind.PointerMove) { Position = to });
        yield return null;
        Input.Inject(new(InputKind.PointerUp) { Position = to });
        yield return null;
    }

    static IEnumerator Key(KeyCode key)
    {
        Input.Inject(new(InputKind.KeyDown) { Key = key });
        yield return null;
        yield return null;
        Input.Inject(new(InputKind.KeyUp) { Key = key });
        yield return null;
    }

    static IEnumerator Type(string text)
    {
        foreach (var letter in text.EnumerateRunes())
        {
            Input.Inject(new(InputKind.Text) { Text = letter.ToString() });
            yield return null;
        }
    }

    static IEnumerator Shot(string file)
    {
        if (Application.CommandLine.Contains("--headless"))
        {
            Console.WriteLine($"shot {file}: no picture without a window");
            yield break;
        }
        ScreenCapture.Save(file);
        yield return null;
    }

    static IEnumerator Log(string text)
    {
        Console.WriteLine(text);
        yield break;
    }

    /// <summary>The game has to end by itself.</summary>
    IEnumerator Ends()
    {
        waitingFor = "the program goes on";
        while (true) yield return null;
    }

    IEnumerator Quit()
    {
        mayEnd = true;
        Application.Quit();
        return Ends();
    }

    /// <summary>Any thread may write a line.</summary>
    void Listen(LineKind kind, string text)
    {
        if (kind == LineKind.Log) return;
        lock (complaints) complaints.Add(text);
        if (kind != LineKind.Warning) Application.Post(() => Fail($"an error: {text}"));
    }

    ArgumentException Wrong(string what) => new($"'{current}' {what}");

    void Fail(string why)
    {
        if (!Enabled) return;
        Console.Error.WriteLine($"{script.File}:{current.Line}: {current}: {why}");
        StopAllRoutines();
        Enabled = false;
        Application.Quit(1);
    }
}
