namespace Quorin;

/// <summary>Fills members marked as parts with entities of their own.</summary>
public class PartCatalog
{
    public void Initialize(Cord? cord) { }

    public void Cleanup() { }

    public void Inject(object obj) { }

    public void Uninject(object obj) { }
}
