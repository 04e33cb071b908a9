namespace Varnok.Protocol;

public enum TownViewType { Floor, Prop, UnderProp, Character }

/// <summary>A prop of the town that the story has shown or hidden.</summary>
public class PropChangeData
{
    public TownViewType ViewType;
    public string? PropName;
    public bool IsActive;
    public float Delay;

    public PropChangeData Clone() => (PropChangeData)MemberwiseClone();

    public bool Equals(PropChangeData? other) =>
        other != null && ViewType == other.ViewType && PropName == other.PropName && IsActive == other.IsActive && Delay == other.Delay;
}
