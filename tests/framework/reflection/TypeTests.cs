/*
 * Checks the reflection helpers: how types and members are written as text, reached by name,
 * cached and collected from assemblies. The small nested classes supply the cases, among them a
 * private field in a base class, overloads that differ in one parameter and a constructor that
 * throws. An AssemblyCatalog needs its keys added before Parse, which then sorts the types of an
 * assembly under them; lookups read the result of the latest Parse.
 */
using System.Reflection;

namespace Quorin.Tests;

public sealed class TypeTests
{
    class Base
    {
        /// <summary>
        /// Private in the base class, so it is reached only if Base itself is named as the type to
        /// search.
        /// </summary>
        string hidden = "base";
        protected int Count = 1;
        public static string Shared { get; set; } = "shared";
        public string Hidden() => hidden;
    }

    sealed class Derived : Base
    {
        /// <summary>
        /// Reads the protected field, which lets the tests see whether a value set by name has
        /// arrived.
        /// </summary>
        public int ReadOnly => Count;
        int Add(int a, string b) => a + b.Length;
        int Add(int a, int b) => a + b;
        string NameOf<T>(string mark) => typeof(T).Name + mark;
    }

    struct Point;

    [Theory]
    [InlineData(typeof(int), "int")]
    [InlineData(typeof(void), "void")]
    [InlineData(typeof(object), "Object")]
    [InlineData(typeof(int?), "int?")]
    [InlineData(typeof(Point?), "Quorin.Tests.TypeTests.Point?")]
    [InlineData(typeof(int[]), "Int32[]")]
    [InlineData(typeof(Dictionary<string, List<Derived>>), "Dictionary<string,List<TypeTests.Derived>>")]
    public void Types_are_written_as_in_source_code(Type type, string expected) =>
        Assert.Equal(expected, type.GetCodableName(["System", "System.Collections", "System.Collections.Generic", "Quorin", "Quorin.Tests"]));

    [Fact]
    public void Members_are_written_as_they_are_declared()
    {
        Assert.Equal("int Quorin.Tests.TypeTests.Derived.ReadOnly {get; }", typeof(Derived).GetProperty("ReadOnly")!.DumpString());
        Assert.Equal("static string Quorin.Tests.TypeTests.Base.Shared {get; set; }", Reflection.FindMember(typeof(Base), "Shared")!.DumpString());
        // The parameter types in the name pick one of the two Add methods.
        Assert.Equal("int Quorin.Tests.TypeTests.Derived.Add(int, string)", Reflection.FindOverloadedMethod(typeof(Derived), "Add(int, string)")!.DumpString());
    }

    [Fact]
    public void Members_are_reached_by_name()
    {
        var derived = new Derived();
        Reflection.Set(derived, "Count", 3);
        Assert.Equal(3, Reflection.Get<int>(derived, "ReadOnly"));
        Reflection.Set(typeof(Base), derived, "hidden", "changed");
        Assert.Equal("changed", derived.Hidden());
        // For a static member the type is given in place of an object.
        Assert.Equal("shared", Reflection.Get(typeof(Base), "Shared"));
        // Keywords and framework names can be mixed, and the space after the comma may be missing.
        // The overload for two numbers gives 2 + 3 = 5.
        Assert.Equal(5, Reflection.Invoke(derived, "Add(int,Int32)", 2, 3));

        Assert.Equal("No such member: Quorin.Tests.TypeTests+Derived.hidden", Assert.Throws<MissingMemberException>(() => Reflection.Get(derived, "hidden")).Message);
        Assert.Equal("No such method: Quorin.Tests.TypeTests+Derived.Remove()", Assert.Throws<MissingMethodException>(() => Reflection.Invoke(derived, "Remove")).Message);
        // A bare name isn't resolved by the arguments, although 2 and 3 fit only one of the
        // overloads.
        Assert.Throws<AmbiguousMatchException>(() => Reflection.Invoke(derived, "Add", 2, 3));
    }

    [Fact]
    public void Methods_and_constructors_are_reached_by_name()
    {
        var derived = Reflection.New<Derived>()!;
        // No constructor takes a string, and the answer is null rather than an exception.
        Assert.Null(Reflection.New(typeof(Derived), "no such constructor"));
        Assert.Equal("Point!", Reflection.GenericInvoke<string>(derived, "NameOf", typeof(Point), "!"));
        Assert.Equal("base", Reflection.GetMethodDelegate<Func<string>>(derived, "Hidden")!());
        // Hidden needs an object, and only a type is given here.
        Assert.Null(Reflection.GetMethodDelegate(typeof(Base), "Hidden"));
        Assert.Equal("base", DynMethod.Create<Base>("Hidden")!.Invoke(derived));
        // Two methods are called Add, so the bare name gives no method. Unlike Reflection.Invoke,
        // this returns null.
        Assert.Null(DynMethod.Create<Derived>("Add"));
    }

    sealed class Words : List<string>;

    sealed class Broken
    {
        public Broken() => throw new NotSupportedException();
    }

    [Fact]
    public void Types_tell_what_they_come_from()
    {
        Assert.Equal([typeof(object), typeof(Base), typeof(Derived)], typeof(Derived).GetHierarchyTypes(toDerivedClassOrder: true, excludeObject: false));
        // Words derives from List<string>. That list is itself made from the definition and
        // doesn't count as its own subclass.
        Assert.Equal((true, false), (typeof(Words).IsSubclassOfGenericDef(typeof(List<>)), typeof(List<string>).IsSubclassOfGenericDef(typeof(List<>))));
        Assert.Equal((true, false), (typeof(string).IsEqualsOverrided(), typeof(Base).IsEqualsOverrided()));
        // The exception of the constructor must arrive as it is, not inside a
        // TargetInvocationException.
        Assert.Throws<NotSupportedException>(() => typeof(Broken).InvokeDefaultConstructor());
    }

    [Fact]
    public void A_cache_keeps_overloads_apart()
    {
        var (cache, derived) = (new ReflectionCache(), new Derived());
        // The second round asks for what the cache has already met. Both overloads are used in
        // turn, so a cache that went by the name alone would return the wrong one.
        for (var i = 0; i < 2; i++)
        {
            // The first overload adds 2 + 3 = 5 and the second adds the length of "3" to 2, which
            // gives 3.
            Assert.Equal((5, 3), (cache.Invoke<int>(derived, "Add(int, int)", 2, 3), cache.Invoke<int>(derived, "Add(int, string)", 2, "3")));
            foreach (var second in (Type[])[typeof(int), typeof(string)])
                Assert.Equal(second, cache.FindOverloadedMethod(typeof(Derived), "Add", [typeof(int), second])!.GetParameterTypes()[1]);
            // The value changes from 0 to 1 between the rounds: the member may be cached, but not
            // what it holds.
            cache.Set(derived, "Count", i);
            Assert.Equal(i, cache.Get<int>(derived, "ReadOnly"));
            Assert.Throws<MissingMemberException>(() => cache.Get(derived, "hidden"));
        }
    }

    [Fact]
    public void A_generic_cast_notices_an_overflow()
    {
        Assert.Equal(DayOfWeek.Tuesday, ValueCastTo<DayOfWeek>.From(2));
        // A byte ends at 255. An unchecked cast would turn 300 into 44 without notice.
        Assert.Throws<OverflowException>(() => ValueCastTo<byte>.From(300));
    }

    interface IThing;
    abstract class Thing : IThing;
    sealed class RealThing : Thing;
    [Odd] class OddThing;
    sealed class EvenThing : OddThing;
    sealed class OddAttribute : Attribute;

    [Fact]
    public void The_program_knows_its_classes_by_key()
    {
        var catalog = new AssemblyCatalog();
        catalog.Add<IThing>();
        catalog.Add<Thing>();
        catalog.AddAttribute<OddAttribute>();
        catalog.AddPostfixed("Thing");
        catalog.AddNamespace("Quorin");
        catalog.Parse(typeof(TypeTests).Assembly);

        // Abstract classes are included but not the interface itself. Sorting by metadata token
        // puts the types in a fixed order, so the test doesn't depend on that of the catalog.
        Assert.Equal([typeof(Thing), typeof(RealThing)], catalog.Find<IThing>()!.OrderBy(type => type.MetadataToken));
        Assert.Equal([typeof(RealThing)], catalog.Find<Thing>());
        // EvenThing only inherits the attribute and is left out.
        Assert.Equal([typeof(OddThing)], catalog.AttributedTypes[typeof(OddAttribute)].Values);
        Assert.Equal(typeof(EvenThing), catalog.FindNamespaced("Quorin", typeof(EvenThing).FullName!));
        Assert.Contains(typeof(IThing).FullName!, catalog.PostfixedTypes["Thing"].Keys);
        Assert.IsType<RealThing>(catalog.Create<IThing>(typeof(RealThing).FullName!));
        // TypeTests was never added as a key, which gives null; a known key without classes gives
        // an empty collection, as the end of this test shows.
        Assert.Null(catalog.Find<TypeTests>());

        var editor = new AssemblyCatalog { Forward = catalog };
        // With Forward set, the second catalog answers from the first one without parsing anything
        // itself.
        Assert.Same(catalog.Find<Thing>(), editor.Find<Thing>());
        // Parsing no assemblies clears the earlier result but keeps the keys, and the forwarding
        // catalog sees this at once.
        catalog.Parse([]);
        Assert.Empty(editor.Find<Thing>()!);
    }

    abstract class Protocol : ITagProtocol;
    sealed class TownProtocol : Protocol;
    sealed class StageProtocol : Protocol;

    [Fact]
    public void There_is_one_protocol_or_none()
    {
        var catalog = new AssemblyCatalog();
        catalog.Add<ITagProtocol>();
        Assert.IsType<TownProtocol>(Among(typeof(Protocol), typeof(TownProtocol)));
        // Two concrete protocols leave no clear choice, so there is none. In the case before,
        // Protocol is abstract and doesn't compete.
        Assert.Null(Among(typeof(TownProtocol), typeof(StageProtocol)));

        ITagProtocol? Among(params Type[] types)
        {
            // The second argument limits the parsing to the listed full names, separated by
            // commas. Without it both concrete protocols would be found in this assembly each
            // time.
            catalog.Parse([typeof(TypeTests).Assembly], string.Join(",", types.Select(type => type.FullName)));
            return catalog.CreateDefaultProtocol();
        }
    }

    [Fact]
    public void An_assembly_that_is_missing_keeps_no_other_from_being_searched() =>
        Assert.Equal([typeof(GameSystem).Assembly, typeof(TypeTests).Assembly], AssemblyEx.FindAssemblies(["Quorin", "quorin", "Quorin.Tests"]));
}
