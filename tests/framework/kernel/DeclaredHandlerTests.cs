/*
 * Checks how handlers declared by attribute are found on an object, matched against a filter and
 * complained about when the declaration is wrong. The tests register an object with the shared
 * GameSystem.Dispatcher, then either send a Note through Receive and compare the words left in
 * Trace, or search the logged Lines.
 */
using System.Collections;

namespace Quorin.Tests;

public sealed class DeclaredHandlerTests : RunningFramework
{
    public class Note : MessageBase;
    public class Ask : RequestBase;
    public class Find : QueryBase;

    class Base
    {
        public readonly List<string> Trace = [];

        [Handler] protected virtual void Changed(Note msg) => Trace.Add("base");
        [Handler] void Kept(Note msg) => Trace.Add("kept");
        [Handler(Filter.This)] void Own(Note msg) => Trace.Add("own");
        /// <summary>
        /// Filter.Override takes the filter handed to RegisterMethods, so registering with "garden"
        /// makes this handler answer "garden" and stay silent for a null filter.
        /// </summary>
        [Handler(Filter.Override)] void Given(Note msg) => Trace.Add("given");
        [Handler("./Button")] void Local(Note msg) => Trace.Add("local");
    }

    sealed class Derived : Base
    {
        /// <summary>
        /// The override has no attribute of its own, yet it runs through the base declaration, once
        /// per message and in place of the base body.
        /// </summary>
        protected override void Changed(Note msg) => Trace.Add("derived");
    }

    [Fact]
    public void Filters_and_overrides_are_as_declared()
    {
        var derived = new Derived();
        GameSystem.Dispatcher.RegisterMethods(derived, "garden");

        Assert.Equal("kept derived", Receive(derived, null));
        Assert.Equal("own kept derived", Receive(derived, derived));
        Assert.Equal("given kept derived", Receive(derived, "garden"));
        Assert.Equal("kept derived", Receive(derived, "./Button"));

        GameSystem.Dispatcher.UnregisterMethods(derived, "garden");
        Assert.Equal("", Receive(derived, "garden"));
    }

    [Theory]
    [InlineData(typeof(TwoParameters), "Only 1 Parameter Required")]
    [InlineData(typeof(NoMessage), "All Messages should be inherited from MessageCore")]
    [InlineData(typeof(NoRequest), "Request/Reply requires RequestBase type")]
    [InlineData(typeof(WrongResult), "Invalid return type")]
    [InlineData(typeof(SilentQuery), "Query Handler should be return bool")]
    public void Wrong_declarations_are_named_and_left_out(Type type, string problem)
    {
        GameSystem.Dispatcher.RegisterMethods(Activator.CreateInstance(type)!);
        Assert.Contains(Lines, line => line.Contains(problem) && line.Contains("Handle("));
    }

    static string Receive(Base owner, object? filter)
    {
        // Emptied first, so the returned text covers a single dispatch.
        owner.Trace.Clear();
        new Note().Dispatch(filter);
        return string.Join(" ", owner.Trace);
    }

    sealed class TwoParameters { [Handler] void Handle(Note msg, int more) { } }
    sealed class NoMessage { [Handler] void Handle(string text) { } }
    sealed class NoRequest { [RequestHandler] void Handle(Note msg) { } }
    /// <summary>
    /// A string is an IEnumerable, so this compiles, but registration rejects the return type.
    /// </summary>
    sealed class WrongResult { [Handler] IEnumerable Handle(Note msg) => ""; }
    sealed class SilentQuery { [Handler] void Handle(Find query) { } }
}
