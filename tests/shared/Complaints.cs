using System.Collections;
using System.Runtime.ExceptionServices;
using Xunit.Sdk;

namespace Fixtures;

/// <summary>
/// The warnings, errors and missed resources of one test. Whatever the test has not taken by <see cref="Expect"/> or
/// <see cref="Take"/> fails it at the end, and so does a failed assertion that a handler or chore has swallowed.
/// </summary>
public sealed class Complaints : IReadOnlyCollection<string>
{
    readonly List<string> lines = [];
    readonly List<string> allowed = [];

    // Failed assertions that reached the log: no test can take or allow these.
    readonly List<string> swallowed = [];
    readonly HashSet<MissedResource> knownMisses = [];
    readonly HashSet<XunitException> failedAssertions = [];
    readonly Lock gate = new();

    public Complaints()
    {
        // Whatever test ran before: its misses are not ours, and its framework may have taken the log's output along.
        Resources.ForgetMissed();
        EngineLogOutput.Register();
        EngineConsole.Printed += Keep;
        AppDomain.CurrentDomain.FirstChanceException += Keep;
    }

    public int Count => Open().Length;

    /// <summary>Takes the complaints that contain the text, and fails when there is none.</summary>
    /// <returns>How many there were.</returns>
    public int Expect(string part)
    {
        Assert.True(Open().Any(line => line.Contains(part)), $"Nobody complained of \"{part}\", only:\n{this}");
        lock (gate) return lines.RemoveAll(line => line.Contains(part));
    }

    /// <summary>Takes all complaints so far, for a test that looks at them itself.</summary>
    public string[] Take()
    {
        var taken = Open();
        lock (gate) lines.RemoveAll(taken.Contains);
        return taken;
    }

    /// <summary>Lets pass what contains one of the texts, whether it comes or not: for content that a small fixture leaves out.</summary>
    public void Allow(params ReadOnlySpan<string> parts) => allowed.AddRange(parts);

    /// <summary>Stops listening and gives the verdict. What is said while the fixture is torn down counts too.</summary>
    public void End(Action tearDown)
    {
        try
        {
            tearDown();
        }
        finally
        {
            EngineConsole.Printed -= Keep;
            AppDomain.CurrentDomain.FirstChanceException -= Keep;
        }
        if (Count > 0) Assert.Fail($"The test did not expect:\n{this}");
    }

    public IEnumerator<string> GetEnumerator() => Open().AsEnumerable().GetEnumerator();
    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
    public override string ToString() => string.Join('\n', Open());

    string[] Open()
    {
        NoteMisses();
        lock (gate) return [.. lines.Where(line => !allowed.Exists(line.Contains)), .. swallowed];
    }

    void NoteMisses()
    {
        foreach (var missed in Resources.Missed)
            if (knownMisses.Add(missed))
                Keep(LineKind.Error, $"no {missed.Kind} {missed.Path}");
    }

    void Keep(LineKind kind, string text)
    {
        if (kind == LineKind.Log) return;
        lock (gate)
        {
            if (failedAssertions.Any(failure => text.Contains(failure.Message))) swallowed.Add(text);
            // A chore that throws tells its name in a second line.
            else if (text.StartsWith("InternalName: ") && lines.Count > 0) lines[^1] += '\n' + text;
            else lines.Add(text);
        }
    }

    void Keep(object? sender, FirstChanceExceptionEventArgs thrown)
    {
        if (thrown.Exception is not XunitException failure) return;
        lock (gate) failedAssertions.Add(failure);
    }
}
