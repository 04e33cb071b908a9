namespace Varnok;

/// <summary>Arranges the products of the shop in lines: a package has a line to itself, two simple packs share one.</summary>
public static class ShopLines
{
    const int OFFER_PLACE = 1, PIGGY_BANK_PLACE = 3;

    /// <summary>Returns the lines of the short list. A pack without a partner is left out.</summary>
    /// <param name="offer">Replaces the second product, if that is a package.</param>
    /// <param name="piggyBank">Replaces the fourth product, if that completes a pair.</param>
    public static List<List<ShopItemSlot>> Collapsed(IEnumerable<ShopItemSlot> slots, ShopItemSlot? offer, ShopItemSlot? piggyBank) =>
        Deal(Pick(slots, args => args.ShopItemFirst), doublesLast: false, (slot, place, hasPartner) => place switch
        {
            0 => slot with { SpecialBg = true },
            OFFER_PLACE when slot.Row.IsPackage() => offer ?? slot,
            PIGGY_BANK_PLACE when hasPartner => piggyBank ?? slot,
            _ => slot,
        });

    /// <summary>Returns the lines of the long list. A last pack without a partner is shown twice.</summary>
    public static List<List<ShopItemSlot>> Extended(IEnumerable<ShopItemSlot> slots) =>
        Deal(Pick(slots, args => args.ShopItem), doublesLast: true, (slot, _, _) => slot);

    static IEnumerable<ShopItemSlot> Pick(IEnumerable<ShopItemSlot> slots, Func<BillingModule.PayItemArgs, int> placeOf) =>
        slots.Where(slot => placeOf(slot.PayItemArgs) != 0).OrderBy(slot => placeOf(slot.PayItemArgs));

    static List<List<ShopItemSlot>> Deal(IEnumerable<ShopItemSlot> slots, bool doublesLast, Func<ShopItemSlot, int, bool, ShopItemSlot> choose)
    {
        List<List<ShopItemSlot>> lines = [];
        ShopItemSlot? waiting = null;
        foreach (var (place, slot) in slots.Index())
        {
            var isPackage = slot.Row.IsPackage();
            var chosen = choose(slot, place, !isPackage && waiting != null);
            if (isPackage) lines.Add([chosen]);
            else if (waiting != null) lines.Add([waiting, chosen]);
            waiting = isPackage || waiting != null ? null : chosen;
        }
        if (waiting != null && doublesLast) lines.Add([waiting, waiting]);
        return lines;
    }
}
