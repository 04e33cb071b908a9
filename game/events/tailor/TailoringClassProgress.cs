using System.Collections;

namespace Varnok;

/// <summary>The tailor class's progress, beside the prepare dialog and the result. It has no picture yet.</summary>
public class TailoringClassProgress : EngineUIComponent
{
    public const string TEMPLATE = "UI/TailoringClassProgress";

    public void Setup(int lev, int firstStage) { }
    public void EnableTorsoAnimation(bool flag) { }
    public void ShowTween() { }
    public void HideTween() { }

    /// <param name="index">The reward, from 1.</param>
    public void ShowTooltip(int index) { }
    public void Clear() { }

    public IEnumerator AddCount() { yield break; }
    public IEnumerator DisplayRewarded(EventRewardDB.Item rewards, int rewardLevel, Text tapMessageText) { yield break; }
}
