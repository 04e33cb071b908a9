namespace Varnok;

/// <summary>The costume design event.</summary>
public class CostumeDesignEventModule : Module
{
    /// <summary>None is scheduled yet.</summary>
    public bool IsEventInProgress => false;

    public int UsedBombCountOnStage => 0;
}
