/*
 * Follows one player through the offers of a test server: which pair is shown, how long it stands
 * and what a purchase changes. The test writes its own offers and refreshes the content before it
 * creates the player; choose and buy then send requests in her name and read one number from the
 * answer.
 */
using Velmora.Tests.Server.Events;
using Xunit;

namespace Velmora.Tests.Server.Offers;

public sealed class OfferDeskTests : IDisposable
{
    private const int DOUBLE = 1;
    private const int OUT_OF_MOVES = 2;

    private readonly EventServer _server = new();

    public void Dispose() => _server.Dispose();

    [Fact]
    public void aPairStaysForTheDayAndEachPurchaseLeadsToTheNextSizeThatThereIs()
    {
        _server.write("Configs/offers.json", """
            {"name":"offers","version":1,"combos":[
              {"id":1,"leftId":10,"rightId":11,"comboType":1,"type":1,"enabled":true}, {"id":2,"leftId":10,"rightId":11,"comboType":1,"type":1,"enabled":true},
              {"id":3,"leftId":12,"rightId":13,"comboType":2,"type":1,"enabled":true}, {"id":4,"leftId":12,"rightId":13,"comboType":3,"type":1,"enabled":false},
              {"id":5,"leftId":14,"rightId":15,"comboType":2,"type":2,"enabled":true}]}
            """);
        _server.server.content.refresh();
        _server.ask("anna", "createUser");

        // Pairs 1 and 2 have the same size. After 23 the first still stands; one more makes 24,
        // and the second takes its place.
        Assert.Equal(1, choose(DOUBLE));
        _server.pass(23);
        Assert.Equal(1, choose(DOUBLE));
        _server.pass(1);
        Assert.Equal((2, 5), (choose(DOUBLE), choose(OUT_OF_MOVES)));

        // Offer 12 belongs to pair 3, so buying it from pair 2 is refused and moves nothing. Offer
        // 11 leads on to size 2, pair 3, which then stays, as size 3 is switched off.
        Assert.NotEqual(0, buy(2, 12));
        Assert.Equal(2, choose(DOUBLE));
        foreach (var (combo, offer) in new[] { (2, 11), (3, 12), (3, 13) })
        {
            Assert.Equal(0, buy(combo, offer));
            Assert.Equal((3, 5), (choose(DOUBLE), choose(OUT_OF_MOVES)));
        }
    }

    private int choose(int type) => (int)_server.ask("anna", "getOffer", new { type })["data"]!["comboId"]!;

    private int buy(int comboId, int offerId) =>
        (int)_server.ask("anna", "purchaseOffer", new { comboId, offerId, amount = 4.99, isoCurrencyCode = "USD" })["status_code"]!;
}
