using System.Collections;

namespace Varnok;

/// <summary>The costume design event.</summary>
public class CostumeDesignEventModule : EventModule
{
    public int UsedBombCountOnStage => 0;

    protected override string EventType => "CostumeDesignEvent";
    protected override bool CanStart() => false;
    protected override void ReadProgress() { }
    protected override void WriteProgress() { }
    protected override void ResetProgress() { }
    protected override IEnumerator Introduce() { yield break; }
    protected override IEnumerator Display(bool manual) { yield break; }
    protected override IEnumerator SayGoodbye() { yield break; }
}
