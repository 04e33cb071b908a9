/*
 * Supplies ThreeBundleDialog with a template, the bundles and their prices, and a countdown that
 * is written one digit to a text.
 */
using static Varnok.LimitedCostumeModule;

namespace Varnok;

/// <summary>Offers three bundles of Halloween costumes, with a clock of six digits.</summary>
public class HalloweenEventDialog : ThreeBundleDialog
{
    /// <summary>
    /// Each price is for the whole bundle: 3500 buys the cap, jacket and pants together.
    /// </summary>
    public static readonly ItemInfo[] EVENT_ITMES =
    [
        ItemInfo.Of(price: 900, "Cosmetic/ziriz/PumpkinMask", "Cosmetic/vudivu/PumpkinMask"),
        ItemInfo.Of(price: 3500, "Cosmetic/vudivu/FrankenCap", "Jacket/vudivu/382", "Pants/vudivu/383"),
        ItemInfo.Of(price: 5500, "Cosmetic/ziriz/WitchHat", "Jacket/ziriz/379", "Pants/ziriz/380"),
    ];

    public override string TemplateName => "UI/HalloweenEventDialog";
    protected override ItemInfo[] Bundles => EVENT_ITMES;

    public static HalloweenEventDialog Show(DialogOptions options) => Show<HalloweenEventDialog>(options);

    protected override void UpdateRemainTime(TimeSpan remain)
    {
        // With 3 days, 4 hours and 5 minutes left this gives "030405", whose digits go to
        // Time/0/Num through Time/5/Num.
        var digits = $"{remain.Days:00}"[..2] + $"{remain.Hours:00}{remain.Minutes:00}";
        foreach (var (index, digit) in digits.Index()) SetText($"Time/{index}/Num", $"{digit}");
    }
}
