/*
 * Sorts short lists of costume ids with CostumeOrder.Sort and compares the ids in their new order.
 * Read turns each cell into a costume and a state for the sort, and IdOf strips the mark again for
 * the comparison. A separate test covers the adding of prices.
 */
using Varnok.Common;

namespace Tessaly.Tests;

/// <summary>Tests the order of costumes in lists, with the shipped tables. "!" marks a locked piece, "+" one that is owned.</summary>
public sealed class CostumeOrderTests : RunningCharacters
{
    [Theory]
    [InlineData("f_jacket_04 434 rainyDay_jacket+ f_jacket_20 f_jacket_02", "f_jacket_02 f_jacket_20 rainyDay_jacket 434 f_jacket_04")]
    [InlineData("434 ponytail rainyDay_jacket+", "rainyDay_jacket ponytail 434")]                     // an advert comes before a low price
    [InlineData("f_jacket_04 f_pants_05 f_pants_04 f_pants_03", "f_pants_04 f_jacket_04 f_pants_03 f_pants_05")]   // a collection stays together
    [InlineData("f_jacket_20! f_jacket_06! f_jacket_07! f_jacket_05! bun! f_pants_05", "f_pants_05 bun f_jacket_05 f_jacket_07 f_jacket_06 f_jacket_20")]
    [InlineData("f_jacket_01+ 434 436+", "436 434 f_jacket_01", true)]
    public void Lists_are_in_order(string cells, string expected, bool onTutorial = false)
    {
        // Only ziriz's costumes are indexed by id, and an id in a test row that she does not have
        // fails in Read with a missing key.
        var items = RigDB.GetAllValidCostumes()!.Where(item => item.CharacterId == "ziriz").ToDictionary(item => item.CostumeId!);
        var sorted = CostumeOrder.Sort(cells.Split(' '), Read, "ziriz", onTutorial);
        Assert.Equal(expected, string.Join(' ', sorted.Select(IdOf)));

        static string IdOf(string cell) => cell.TrimEnd('!', '+');

        (CostumeItem, CostumeState) Read(string cell) =>
            (items[IdOf(cell)], cell[^1] switch { '!' => CostumeState.Locked, '+' => CostumeState.Collected, _ => CostumeState.Unlocked });
    }

    /// <summary>
    /// Holds only if the sum stops at the maximum: adding it twice and then 5 gold must change
    /// nothing.
    /// </summary>
    [Fact]
    public void What_nobody_can_pay_stays_so_in_a_basket() =>
        Assert.Equal(CostumeSalePrice.MaxValue(), CostumeSalePrice.MaxValue() + CostumeSalePrice.MaxValue() + new CostumeSalePrice { Gold = 5 });
}
