/*
 * Checks two ways of choosing a method by name and arguments. The generic dispatchers compare the
 * types that the call states, including outputs and result, and accept only an exact fit.
 * DynDispatcher looks at the run-time types of the arguments and falls back to interfaces and base
 * classes among the methods marked with DynDispatch. Both do nothing or return defaults if no
 * method fits, unless the caller asks for an exception, and both can be set up again for another
 * object.
 */
namespace Quorin.Tests;

/// <summary>Tests how a method is chosen by the types of a call and by its arguments.</summary>
public sealed class CallTests
{
    static class Codec
    {
        public static void Value(List<string> to, int value) => to.Add("int " + value);
        public static void Value(List<string> to, string value) => to.Add("string " + value);
        public static void Value(List<string> to, Span<int> value) => to.Add("span " + value.Length);
        /// <summary>
        /// Would fit any type, but the dispatcher doesn't choose it: the call with 5L leaves no
        /// "any 5" in the list.
        /// </summary>
        public static void Value<T>(List<string> to, T value) => to.Add("any " + value);

        /// <summary>
        /// If parsing fails, the assignment stores the default and the comparison of the default
        /// with itself gives false. So "x" with default 1 returns false and leaves 1 in value.
        /// </summary>
        public static bool TryValue(string from, out int value, int defValue) => int.TryParse(from, out value) || (value = defValue) != defValue;
        public static bool TryValue(string from, out string value, string defValue) => (value = from).Length > 0;
    }

    [Fact]
    public void The_types_that_a_call_names_choose_exactly()
    {
        var write = new GenericDispatcherArg2().Setup("Value", typeof(Codec));
        var written = new List<string>();
        write.Dispatch(written, 5);
        write.Dispatch(written, "a");
        write.Dispatch(written, 5L);
        // The call states object, so the string overload isn't taken although the value is a
        // string.
        write.Dispatch<List<string>, object>(written, "b");
        Assert.Equal(["int 5", "string a"], written);
        var problem = Assert.Throws<MissingMethodException>(() => write.Dispatch(written, 5L, throwOnNotFound: true)).Message;
        Assert.Equal("No proper method for: void Value(System.Collections.Generic.List<string>, long)", problem);

        var read = new GenericDispatcherArg3Out2<bool>().Setup("TryValue", typeof(Codec));
        Assert.True(read.Dispatch("7", out int number, 1) && number == 7);
        Assert.False(read.Dispatch("x", out number, 1) || number != 1);
        // No overload takes a long, so the result is false and the output is 0, not the default 1
        // that was passed.
        Assert.False(read.Dispatch("7", out long missing, 1L) || missing != 0);
    }

    sealed class Till
    {
        public int Coins;

        void Add(int coins) => Coins += coins;
        void Add(out int coins) => coins = Coins;
        bool Split(out int half, out string rest) => (half = Coins / 2) > (rest = $"{Coins % 2}").Length;
        int Parse(string text) => text.Length;
        /// <summary>
        /// No call here names Fill or Drawer; they are among the methods of the class to show that
        /// a span output and a ref result don't disturb the search.
        /// </summary>
        void Fill(out Span<int> slots) => slots = [];
        ref int Drawer(int number) => ref Coins;
        /// <summary>
        /// Throws so that a wrong choice shows: the call with 7L must not reach a static method
        /// through a dispatcher made for an object.
        /// </summary>
        static void Add(long coins) => throw new InvalidOperationException("static");
    }

    [Fact]
    public void Outputs_and_the_result_must_fit_too()
    {
        var till = new GenericDispatcher(new Till());
        till.Dispatch("Add", 7);
        till.Dispatch("Add", 7L);
        till.Dispatch("Add", out int coins);
        Assert.Equal(7, coins);
        // With 7 coins half is 3 and rest is "1", and 3 is greater than the length 1, so the
        // result is true.
        Assert.Equal((true, 3, "1"), (till.DispatchOrThrow<bool, int, string>("Split", out var half, out var rest), half, rest));
        Assert.Equal((false, 0, null), (till.Dispatch<bool, int, string>("Share", out half, out rest), half, rest));
        Assert.True(till.IsHandlerExist<int>("Parse", typeof(string)));
        // Parse exists but returns int. The result type is part of the match, so asking for bool
        // finds nothing.
        Assert.Equal("No proper method for: bool Parse(string)", Assert.Throws<MissingMethodException>(() => till.DispatchOrThrow<bool, string>("Parse", "a")).Message);

        var other = new Till();
        till.Setup(other);
        till.Dispatch("Add", 2);
        Assert.Equal(2, other.Coins);

        var split = new GenericDispatcherArg2Out12<bool>().Setup("Split", new Till());
        Assert.True(split.IsHandlerExist(typeof(int), typeof(string)));
        // Setting up for Add must not leave Split behind: no Add has these two outputs and a bool
        // result.
        Assert.False(split.Setup("Add", new Till()).IsHandlerExist(typeof(int), typeof(string)));
    }

    interface IMark;
    class Report;
    class Sale : Report;
    sealed class MarkedSale : Sale, IMark;

    sealed class Journal
    {
        public int Pages;

        [DynDispatch] string Write(Report report) => "report";
        [DynDispatch] string Write(IMark mark) => "mark";
        [DynDispatch] string Write(object any) => "object";
        [DynDispatch] string Write(Report first, Sale second) => "report sale";
        [DynDispatch] string Write(Sale first, Report second) => "sale report";
        /// <summary>
        /// The only exact fit for two Reports, but it is static. The dispatcher serves an object
        /// and returns null for that pair.
        /// </summary>
        [DynDispatch] static string Write(Report first, Report second) => "static";
        [DynDispatch] string Write(Report one, Report too, Report many) => "left out";
        [DynDispatch] void Turn(Report page) => Pages++;
        [DynDispatch] void Finish(Sale sale) => throw new InvalidOperationException("finished");
        /// <summary>
        /// Has no DynDispatch attribute, so a Sale goes to the overload for Report although this
        /// one is nearer.
        /// </summary>
        public string Write(Sale unmarked) => "unmarked";
    }

    /// <summary>
    /// Attributes can hold only constants, so the test cases name their arguments; an unknown name
    /// such as "number" gives a boxed 5.
    /// </summary>
    static object Make(string name) => name switch { "Report" => new Report(), "Sale" => new Sale(), "MarkedSale" => new MarkedSale(), _ => 5 };

    [Theory]
    [InlineData("Report", null, "report")]
    [InlineData("Sale", null, "report")]
    [InlineData("MarkedSale", null, "mark")] // interfaces come before base classes
    [InlineData("number", null, null)] // a number isn't accepted as an object here
    [InlineData("Sale", "Sale", "sale report")] // if no method fits both, the second argument is generalised first
    [InlineData("Report", "MarkedSale", "report sale")]
    [InlineData("Report", "Report", null)]
    public void What_the_arguments_are_chooses_the_nearest(string first, string? second, string? expected)
    {
        var dispatcher = new DynDispatcher(new Journal());
        // Asks twice, because the answer must be the same when the dispatcher has already seen
        // these types.
        for (var i = 0; i < 2; i++)
            Assert.Equal(expected, second == null ? dispatcher.Dispatch<string>("Write", Make(first)) : dispatcher.Dispatch<string>("Write", Make(first), Make(second)));
    }

    [Fact]
    public void Another_object_takes_over_the_calls()
    {
        var (first, second) = (new Journal(), new Journal());
        var dispatcher = new DynDispatcher(first);
        dispatcher.Dispatch("Turn", new Sale());
        dispatcher.Setup(second);
        dispatcher.Dispatch("Turn", new Sale());
        Assert.Equal((1, 1), (first.Pages, second.Pages));
    }

    [Fact]
    public void Results_and_failures_count_too()
    {
        var dispatcher = new DynDispatcher(new Journal());
        // Assert.Throws accepts only this very type, so the exception of the method must arrive
        // without a reflection wrapper.
        Assert.Equal("finished", Assert.Throws<InvalidOperationException>(() => dispatcher.Dispatch("Finish", new MarkedSale())).Message);
        Assert.True(dispatcher.IsHandlerExist("Finish", new MarkedSale()));
        Assert.False(dispatcher.IsHandlerExist("Finish", new MarkedSale(), exactMatch: true));
        // Without a result type the question is for a void method, and Write returns a string.
        Assert.False(dispatcher.IsHandlerExist("Write", new Report()));

        dispatcher.Dispatch("Finish", new Report());
        var problem = Assert.Throws<MissingMethodException>(() => dispatcher.Dispatch("Finish", new Report(), throwOnNotFound: true)).Message;
        Assert.Equal("No proper method for: void Finish(Quorin.Tests.CallTests.Report)", problem);
    }
}
