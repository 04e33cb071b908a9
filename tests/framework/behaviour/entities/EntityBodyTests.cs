/*
 * Checks how components join an entity body, find each other and end with it. The constructor sets
 * up a Doll, which adds a Hat between BeginSetup() and EndSetup(), so a test starts with one live
 * garment. The tests then add or remove garments and read the links, the count in EntitySystem and
 * the logged Lines.
 */
namespace Quorin.Tests;

public class EntityBodyTests : RunningFramework
{
    readonly Doll doll = new();

    public EntityBodyTests() => doll.Setup();

    [Fact]
    public void A_component_that_joins_a_live_body_finds_the_others()
    {
        var coat = doll.AddComponent<Coat>()!;
        var hat = doll.GetComponent<Hat>()!;

        // Linking fills the component that joins: coat gets its Hat and one OnComponentLinked()
        // call, while hat stays at 0. The absent TightShoes leave no log line because that member
        // is CanBeNull.
        Assert.Same(hat, coat.Hat);
        Assert.Equal((0, 1), (hat.Links, coat.Links));
        // FindComponent() accepts a derived type and passes over the asking coat, whereas
        // GetComponent() wants the exact type, and no component is exactly a Garment.
        Assert.Same(hat, coat.FindComponent<Garment>());
        Assert.Null(coat.GetComponent<Garment>());
        Assert.Empty(Lines);
    }

    [Fact]
    public void Components_end_with_their_body()
    {
        var coat = doll.AddComponent<Coat>()!;
        doll.Cleanup();
        Assert.False(coat.IsAttached);
        Assert.Equal(0, EntitySystem.Count<Garment>());
        Assert.Null(doll.FindComponent<Garment>());
        Assert.Throws<InvalidOperationException>(() => coat.Setup());
    }

    [Fact]
    public void What_does_not_fit_is_not_kept_alive()
    {
        Assert.Throws<ArgumentException>(() => doll.AddComponent<Hat>());
        Assert.Null(doll.AddComponent<TightShoes>());
        new Doll().AddComponent(doll.GetComponent<Hat>()!);
        Assert.Equal(1, EntitySystem.Count<Garment>());

        // With the Hat gone, the required Hat member of the new Coat can't be filled, which gives
        // the third line.
        doll.RemoveComponent<Hat>();
        doll.AddComponent(new Coat());
        Assert.Collection(Lines,
            line => Assert.EndsWith("Setup() failed.", line),
            line => Assert.EndsWith("already attached.", line),
            line => Assert.Contains("Can't find the Type", line));
    }

    sealed class Doll : EntityBody, IResettableEntity
    {
        public bool Setup()
        {
            BeginSetup();
            AddComponent<Hat>();
            return EndSetup();
        }
    }

    abstract class Garment : EntityComponentBase
    {
        public int Links;

        protected override bool OnSetup() => this is not TightShoes;
        protected override void OnComponentLinked() => Links++;
    }

    sealed class Hat : Garment;
    sealed class TightShoes : Garment;

    sealed class Coat : Garment
    {
        [Component] public Hat? Hat;
        [Component(CanBeNull = true)] public TightShoes? Shoes;
    }
}
