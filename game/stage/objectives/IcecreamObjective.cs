namespace Varnok;

/// <summary>Ice creams to lead to their exits.</summary>
public abstract class IcecreamObjective : CollectableObjective
{
    public bool IsSpawnableIcecream() => false;
}
