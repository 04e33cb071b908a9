using System.Collections;

namespace Varnok;

/// <summary>The magic box event: wins in a row open boxes, whose pieces come along into the next stage. No box is open yet.</summary>
public class MagicBoxEventModule : EventModule
{
    public int BonusLevel => 0;
    public int BonusLevelClamped => Math.Clamp(BonusLevel, 0, 5);

    // What the open boxes bring into a stage.
    public int BonusTurnCount => 0;
    public int BonusRocketCount => 0;
    public int BonusButterflyCount => 0;
    public int BonusBombCount => 0;
    public int BonusCubeCount => 0;

    protected override string EventType => "MagicBoxEvent";
    protected override bool CanStart() => false;
    protected override void ReadProgress() { }
    protected override void WriteProgress() { }
    protected override void ResetProgress() { }
    protected override IEnumerator Introduce() { yield break; }
    protected override IEnumerator Display(bool manual) { yield break; }
    protected override IEnumerator SayGoodbye() { yield break; }
}
