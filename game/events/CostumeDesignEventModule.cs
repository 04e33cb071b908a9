namespace Varnok;

/// <summary>The costume design event.</summary>
public class CostumeDesignEventModule : EventModule
{
    public int UsedBombCountOnStage => 0;
}
