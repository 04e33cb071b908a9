namespace Varnok;

/// <summary>A button in the column at the town's left edge.</summary>
public abstract class LeftMenuEntity : SideMenuEntity
{
    public override float ShowX => 75;
    public override float HideX => -125;
}
