namespace Varnok;

/// <summary>Lets coffee spread after turns in which none was wiped away.</summary>
public class CoffeeChecker : ResettableEntity
{
    public bool IsActive => false;
    public int Count => 0;

    public bool IsCoffee(PointI cell) => false;
    public void AddCoffee(PointI cell) { }

    protected override bool OnSetup() => true;
    protected override void OnCleanup() { }
}
