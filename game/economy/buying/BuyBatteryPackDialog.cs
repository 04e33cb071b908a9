/*
 * Copies the battery count from BatteryPack at setup and again whenever BatteryPack.StateUpdated
 * arrives, while the base classes handle the price, the advert and closing.
 */
namespace Varnok;

/// <summary>Shows how many battery packs the player has, and offers more.</summary>
public class BuyBatteryPackDialog() : BuyRefillDialog(AdKind.BonusBatteryPack, BATTERY_AD)
{
    const string BATTERY_AD = "BATTERY_AD";

    int batteryPackCount;

    public override string TemplateName => "UI/BuyBatteryPackDialog";

    protected override bool CanTakeMore => batteryPackCount < BatteryPack.MAX_COUNT;

    public static BuyBatteryPackDialog Show(int goldPrice, DialogOptions options) => Show<BuyBatteryPackDialog>(goldPrice, options);

    protected override void SetupDialog()
    {
        // This copy has to be taken first, because CanTakeMore and the empty check read it; so the
        // number, buttons and text agree within one refresh.
        batteryPackCount = BatteryPack.CurrentCount;
        SetText("Content/BatteryPack/BatteryPackCount", $"{batteryPackCount}");
        SetupButtons(isEmpty: batteryPackCount == 0);
        if (CanTakeMore) SetTexts("desc_batteryTitle", $"{I18N.GetText("desc_batteryNext")}\n{Highlight(BatteryPack.GetChargeRemainTimeString())}");
        else SetTexts("desc_batteryFullTitle", I18N.GetText("desc_batteryFull"));
    }

    [Handler] void Handler(BatteryPack.StateUpdated msg) => SetupDialog();
}
