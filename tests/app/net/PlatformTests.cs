/*
 * Forges the answers of a MoodyPlatform and checks the messages and the state that LuskModule
 * makes of them. A test sets Forge or Refusal first and then asks through the module, in most
 * cases with Next, which runs the game until the message arrives. The test of regions needs no
 * answer and only calls Region.Of.
 */
using Services;

namespace Tessaly.Tests;

/// <summary>Tests how the platform's answers become messages.</summary>
public sealed class PlatformTests : IDisposable
{
    readonly RunningGame game = new();
    readonly MoodyPlatform platform = new();

    static LuskModule Module => GameSystem.FindModule<LuskModule>()!;

    public void Dispose() => game.Dispose();

    /// <summary>
    /// State 35 counts as completed. In the second case it comes after a 10, and as only the first
    /// transaction matters, there is no receipt.
    /// </summary>
    [Theory]
    [InlineData(new int[0], false), InlineData(new[] { 10, 35 }, false), InlineData(new[] { 35 }, true)]
    public void Only_a_completed_first_transaction_is_a_receipt(int[] states, bool isPaid)
    {
        platform.Forge = result =>
        {
            if (result is not HvPLuskBillingResult payment) return;
            payment.ErrorCode = HvPResult.SUCCESS;
            payment.BillingTransactions = [.. states.Select(state => new HvPLuskBillingResult.Transaction(state, "coins", "stamp", ""))];
        };
        var answer = Next<LuskModule.BillingResult>(() => Module.BillingPayment("1", "coins"));
        // The error code is Success in all three cases, so a caller can tell a payment only by
        // Information.
        Assert.Equal((QoErrorCode.Success, isPaid), (answer.ErrorCode, answer.Information != null));
    }

    [Fact]
    public void Prices_are_asked_for_again_five_times()
    {
        game.StartUp();
        var count = 0;
        // The counter doubles as the error code, so no product answer is ever 0 and each one
        // fails. One request and five repeats make 6.
        platform.Forge = result => result.ErrorCode = result is HvPLuskRequestProductsResult ? ++count : result.ErrorCode;
        Module.BillingRequestProducts(["coins"]);
        game.Frames(60);
        Assert.Equal(6, count);
    }

    [Fact]
    public void Friends_come_once_each_and_without_the_player()
    {
        game.StartUp();
        // Player 2 is on both pages and the player's own number on the second, which leaves 1, 2
        // and 3. HasNext is the number of pages left, 1 and then 0; asking once more would throw
        // on the empty queue.
        var pages = new Queue<long[]>([[1, 2], [2, long.Parse(Module.Qosn), 3]]);
        platform.Forge = result =>
        {
            if (result is not HvPLuskFriendsResult page) return;
            page.Friends = [.. pages.Dequeue().Select(number => new HvPLuskUserInfo { Qosn = number })];
            page.HasNext = pages.Count;
        };
        var answer = Next<LuskModule.FacebookFriendsReceived>(() => Module.ConnectToSns(QoSnsType.FaceBook, addAppleLoginType: false));
        Assert.Equal([1, 2, 3], answer.Friends.Select(friend => friend.Qosn));
        Assert.Equal([QoSnsType.FaceBook], PlatformAccount.Read(game.Folder)!.LinkedNetworks);
    }

    [Fact]
    public void Maintenance_at_the_entry_does_not_bar_a_later_login()
    {
        platform.Refusal = HvPResult.MAINTENANCE;
        game.Until(() => Module.IsMaintenance, "waiting for the refusal");
        platform.Refusal = 0;
        Chore.Execute(ConnectionModule.AssureLogin());
        // Stands in place of an assertion: the game has to get through its start after the
        // refusal.
        game.StartUp();
    }

    /// <summary>
    /// A country can have a name and a code and still count as ETC. Without a country the code is
    /// empty, hence the two spaces.
    /// </summary>
    [Theory]
    [InlineData("de_AT.UTF-8", "Austria AT DE_AT"), InlineData("en_ZM", "Zambia ZM ETC"), InlineData("C.UTF-8", "ETC  ETC")]
    public void The_region_follows_the_machines_locale(string locale, string expected)
    {
        var (country, code, known) = Region.Of(locale);
        Assert.Equal(expected, $"{country} {code} {known}");
    }

    /// <summary>
    /// Registers the handler before it asks, so that an answer sent at once is not missed.
    /// </summary>
    T Next<T>(Action ask) where T : MessageBase
    {
        T? answer = null;
        GameSystem.Dispatcher.RegisterHandler<T>(msg => answer = msg);
        ask();
        game.Until(() => answer != null, "waiting for " + typeof(T).Name);
        return answer!;
    }
}
