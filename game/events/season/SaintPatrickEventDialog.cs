/*
 * Supplies ThreeBundleDialog with a template, the bundles and their prices, and a countdown
 * written as one localized text.
 */
using static Varnok.LimitedCostumeModule;

namespace Varnok;

/// <summary>Offers three bundles of Saint Patrick's Day costumes.</summary>
public class SaintPatrickEventDialog : ThreeBundleDialog
{
    /// <summary>
    /// Each price covers its whole bundle. The first has a round hat for ziriz and one for vudivu;
    /// the others have a hat, jacket and pants for one of them.
    /// </summary>
    public static readonly ItemInfo[] EVENT_ITMES =
    [
        ItemInfo.Of(price: 900, "Cosmetic/ziriz/StPatrickRoundHat", "Cosmetic/vudivu/StPatrickRoundHat"),
        ItemInfo.Of(price: 5500, "Cosmetic/vudivu/StPatrickHat", "Jacket/vudivu/680", "Pants/vudivu/681"),
        ItemInfo.Of(price: 12000, "Cosmetic/ziriz/StPatrickHat", "Jacket/ziriz/677", "Pants/ziriz/678"),
    ];

    public override string TemplateName => "UI/SaintPatrickEventDialog";
    protected override ItemInfo[] Bundles => EVENT_ITMES;

    public static SaintPatrickEventDialog Show(DialogOptions options) => Show<SaintPatrickEventDialog>(options);

    protected override void UpdateRemainTime(TimeSpan remain) => SetText("Time/Text", I18N.GetLocalizedTimeSpan(remain));
}
