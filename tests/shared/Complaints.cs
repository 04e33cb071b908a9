using System.Collections;
using System.Runtime.ExceptionServices;
using Xunit.Sdk;

namespace Fixtures;

/// <summary>
/// The warnings, errors and missing resources of one test. Those that the test hasn't taken with <see cref="Expect"/> or <see cref="Take"/>
/// make it fail at the end, and so do failed assertions that a handler or chore has caught.
/// </summary>
public sealed class Complaints : IReadOnlyCollection<string>
{
    readonly List<string> lines = [];
    readonly List<string> allowed = [];

    // Failed assertions that were only logged. No test can take or allow these.
    readonly List<string> swallowed = [];
    readonly HashSet<MissedResource> knownMisses = [];
    readonly HashSet<XunitException> failedAssertions = [];
    readonly Lock gate = new();

    public Complaints()
    {
        // Forgets the missing resources of earlier tests, and connects the log again, as their framework may have disconnected it.
        Resources.ForgetMissed();
        EngineLogOutput.Register();
        EngineConsole.Printed += Keep;
        AppDomain.CurrentDomain.FirstChanceException += Keep;
    }

    public int Count => Open().Length;

    /// <summary>Takes the complaints that contain this text, and fails when there are none.</summary>
    /// <returns>The number of complaints that were taken.</returns>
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

    /// <summary>Ignores complaints that contain one of these texts, for content that a small fixture lacks.</summary>
    public void Allow(params ReadOnlySpan<string> parts) => allowed.AddRange(parts);

    /// <summary>Runs the clean-up of the fixture, whose complaints also count, and fails if there are any.</summary>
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
            // When a chore throws an exception, its name is logged in a second line.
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
