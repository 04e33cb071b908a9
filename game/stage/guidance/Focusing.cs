namespace Varnok;

/// <summary>Darkens everything but a few cells.</summary>
public class Focusing : ResettableEntity
{
    protected override bool OnSetup() => true;
    protected override void OnCleanup() { }
}
