/*
 * Checks the helpers that convert, combine and call delegates whose types are not known at compile
 * time. Most tests let Hear and Shout add to the heard list, and the order and case of its entries
 * tell which callback ran. Door has a field of its own delegate type, so an Action must be
 * converted before it fits there. The wrappers from ArgCastedActionCreator and
 * ArgCastedFuncCreator go through With, which sets their target before the call.
 */
namespace Quorin.Tests;

/// <summary>Tests delegates whose type is known only at run time.</summary>
public sealed class DelegateTests
{
    readonly List<string> heard = [];

    delegate void Bell(string sound);

    sealed class Door
    {
        public Bell? Rung;
    }

    void Hear(string sound) => heard.Add(sound);
    void Shout(string sound) => heard.Add(sound.ToUpperInvariant());

    [Theory]
    [InlineData(typeof(ThreadStart), typeof(Action))]
    [InlineData(typeof(Bell), typeof(Action<string>))]
    [InlineData(typeof(Comparison<int>), typeof(Func<int, int, int>))]
    [InlineData(typeof(Func<int, int, int, int, bool>), typeof(Func<int, int, int, int, bool>))]
    public void Each_delegate_has_an_action_or_function_of_its_signature(Type type, Type general) =>
        Assert.Equal(general, GeneralDelegate.GetInfo(type).GeneralDgType);

    [Fact]
    public void Callbacks_of_another_delegate_type_come_and_go_in_order()
    {
        var door = new Door();
        Reflection.AddDelegate(door, "Rung", (Action<string>)Hear + Shout);
        // An Action<int> can't become a Bell. It is left out without an exception, so "does not
        // fit" isn't heard.
        Reflection.AddDelegate(door, "Rung", (Action<int>)(_ => heard.Add("does not fit")));
        door.Rung!("ding");
        // Finds the callback by target and method, although the field holds it as a Bell and an
        // Action<string> is given.
        Reflection.RemoveDelegate(door, "Rung", (Action<string>)Hear);
        door.Rung("dong");

        Assert.Equal(["ding", "DING", "DONG"], heard);
        Assert.Null(DelegateEx.Remove(door.Rung, (Action<string>)Shout));
        // Remove returned a new delegate and left the field alone, so Shout is still in it and
        // Hear makes two.
        Assert.Equal(2, DelegateEx.Combine(door.Rung, (Action<string>)Hear).Count());
    }

    [Fact]
    public void A_designated_member_stays_that_of_the_first_object()
    {
        var door = new Door();
        var first = door;
        // Rung is still null here. The lambda is taken as an expression and not run, so nothing is
        // called on null. The door is fixed now: assigning the variable later doesn't move the
        // designator to the new object.
        var rung = MemberDesignator.Create<Action<string>>(() => door.Rung!.Invoke);
        door = new Door();
        rung.Set(Hear);
        first.Rung!("ding");
        rung.Get()!("dong");

        Assert.Equal(["ding", "dong"], heard);
        Assert.Null(door.Rung);
        // Only a member can be designated; a method call in the expression is refused by the name
        // of its node type.
        Assert.Equal("Invalid Expression: Call", Assert.Throws<ArgumentException>(() => MemberDesignator.Create(() => door.ToString())).Message);
    }

    [Theory]
    [InlineData("x", "x")]
    [InlineData(5, "")]
    [InlineData(null, "")]
    public void An_argument_that_does_not_fit_arrives_as_none(object? argument, string arrived)
    {
        var text = typeof(string);
        // FrontCasted wrappers cast the first argument and RearCasted ones the last; the others
        // keep their static types. An argument that isn't a string reaches the method as null,
        // which the interpolation turns into "".
        With(ArgCastedActionCreator.Create(text), (string? s) => Hear($"{s}")).Invoke(argument);
        With(ArgCastedActionCreator.CreateFrontCasted<int>(text), (string? s, int a) => Hear($"{s}")).Invoke(argument, 1);
        With(ArgCastedActionCreator.CreateFrontCasted<int, bool>(text), (string? s, int a, bool b) => Hear($"{s}")).Invoke(argument, 1, true);
        With(ArgCastedActionCreator.CreateRearCasted<int>(text), (int a, string? s) => Hear($"{s}")).Invoke(1, argument);
        With(ArgCastedActionCreator.CreateRearCasted<int, bool>(text), (int a, bool b, string? s) => Hear($"{s}")).Invoke(1, true, argument);
        // The functions don't call Hear themselves. Their result is recorded, which shows that it
        // comes back through the wrapper.
        Hear(With(ArgCastedFuncCreator.Create<string>(text), (string? s) => $"{s}").Invoke(argument));
        Hear(With(ArgCastedFuncCreator.CreateFrontCasted<int, string>(text), (string? s, int a) => $"{s}").Invoke(argument, 1));
        Hear(With(ArgCastedFuncCreator.CreateFrontCasted<int, bool, string>(text), (string? s, int a, bool b) => $"{s}").Invoke(argument, 1, true));
        Hear(With(ArgCastedFuncCreator.CreateRearCasted<int, string>(text), (int a, string? s) => $"{s}").Invoke(1, argument));
        Hear(With(ArgCastedFuncCreator.CreateRearCasted<int, bool, string>(text), (int a, bool b, string? s) => $"{s}").Invoke(1, true, argument));
        ArgCaster.Invoke((Action<string?>)(s => Hear($"{s}")), argument);
        ArgCaster.Invoke((Action<int, string?>)((a, s) => Hear($"{s}")), 1, argument);
        Hear(ArgCaster.Invoke<string>((Func<string?, string>)(s => $"{s}"), argument));
        Hear(ArgCaster.Invoke<string>((Func<int, string?, string>)((a, s) => $"{s}"), 1, argument));

        // Five actions, five functions and four direct calls are heard once each, which makes 14.
        Assert.Equal(Enumerable.Repeat(arrived, 14), heard);
    }

    [Fact]
    public void A_delegate_of_another_shape_is_refused()
    {
        Func<string, int> length = text => text.Length;
        Assert.Equal("only Action<T> type can be handled", Assert.Throws<ArgumentException>(() => ArgCasterMaker.MakeArg1BindAction(length)).Message);
        // The argument fits, but length returns an int where a string result is asked for.
        Assert.Equal("Parameter(dg) type invalid", Assert.Throws<ArgumentException>(() => ArgCaster.Invoke<string>(length, "a")).Message);
        // Hear takes a string, so it can't be had as an Action without parameters, and the answer
        // is null.
        Assert.Null(Invoke.GetMethod<Action>(this, nameof(Hear)));
        Invoke.CallAction(this, nameof(Shout), "ding");
        Assert.Equal(["DING"], heard);
    }

    /// <summary>
    /// The parameter is a plain Delegate that gives a lambda no types to infer, so the callers
    /// write out the parameter types. Function wrappers also satisfy the constraint.
    /// </summary>
    static T With<T>(T wrapper, Delegate method) where T : IArgCastedActionBase
    {
        wrapper.Setup(method);
        return wrapper;
    }
}
