/*
 * Checks the two ways MaterialEx shares materials: a pool that hands out despawned ones again, and
 * managed copies found by their source and a state name.
 */
namespace Quorin.Tests;

public sealed class MaterialTests : GameOverContent
{
    public MaterialTests() : base(("FX/Glow.xml", """<Material shader="Sprites/Default"><Color name="_Color" value="#ff0000"/></Material>""")) { }

    [Fact]
    public void Pooled_materials_come_back_as_the_resource_has_them()
    {
        var material = MaterialEx.Spawn("FX/Glow")!;
        material.Color = Color.Black;
        MaterialEx.SafeDespawn(material);
        // The same object returns from the pool, with the red of the resource instead of the black
        // set above.
        Assert.Same(material, MaterialEx.Spawn("FX/Glow"));
        Assert.Equal(new Color(1, 0, 0), material.Color);

        // The second spawn was never returned, so the cleanup reports it.
        MaterialEx.Cleanup();
        Assert.Equal(["MaterialEx.Cleanup(): Material(from Path) is not despawned: Glow / FX/Glow"], Lines);
    }

    [Fact]
    public void Managed_copies_are_shared_by_state_and_survive_whoever_releases_them()
    {
        var gray = MaterialEx.LoadPathManaged("FX/Glow", "gray")!;
        var bright = MaterialEx.CreateManagedCopy(gray, "bright");
        Assert.Same(bright, MaterialEx.CreateManagedCopy(bright, "bright"));
        Assert.NotSame(gray, bright);

        // Cleanup gets a second variable, so gray can still be checked afterwards.
        var held = gray;
        Smart.Cleanup(ref held);
        Host.Step();
        Assert.True(gray != null);
        Assert.Same(gray, MaterialEx.LoadPathManaged("FX/Glow", "gray"));

        Assert.True(MaterialEx.RemoveManagedCopyAll(bright));
        Host.Step();
        // The variable still refers to the object; the comparison is true because a destroyed
        // object equals null.
        Assert.True(bright == null);
        Assert.False(MaterialEx.RemoveManagedCopyAll(Resources.Load<Material>("FX/Glow")!));
    }
}
