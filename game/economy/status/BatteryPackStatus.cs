/*
 * Keeps a battery pack count that either follows BatteryPack or stays frozen at a given value, and
 * redraws it whenever the battery pack state changes.
 */
using System.Collections;

namespace Varnok;

/// <summary>Counts the battery packs, which the photo studio uses in place of lives.</summary>
public class BatteryPackStatus : RefillStatus
{
    int batteryPackCount;

    [SceneObject("UIRoot/PlayerStatusCanvas/BatteryPackStatus")] public override RectTransform RectTr { get; set; } = null!;
    public override StatusType StatusType => StatusType.BatteryPack;

    /// <inheritdoc cref="BalanceStatus.SetTrackMode"/>
    public void SetTrackMode(bool isTrackMode, int customValue = 0)
    {
        // The custom value lasts only while frozen: with tracking on, UpdateValue overwrites it at
        // once with the current count.
        batteryPackCount = customValue;
        IsTrackMode = isTrackMode;
        UpdateValue();
    }

    public override void UpdateValue()
    {
        if (IsTrackMode) batteryPackCount = BatteryPack.CurrentCount;
        Redraw();
    }

    /// <summary>
    /// Only the count can be frozen; the charge time is read live at each draw.
    /// </summary>
    protected override void Draw() => DrawCount(batteryPackCount, BatteryPack.GetChargeRemainTime(), "desc_playerStatusBatteryFull");

    [Handler] void Handler(BatteryPack.StateUpdated msg) => UpdateValue();
    [Handler("PlayerStatusCanvas/BatteryPackStatus")] IEnumerator Handler(InputAssistant.Clicked msg) => OnButtonClick(BatteryPack.Buy);
}
