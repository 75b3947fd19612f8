using System.Text;
using Newtonsoft.Json;
using Velmora.Game.Account.Progress;
using Velmora.Game.Core.Json;
using Velmora.Game.Economy.Store.Platform;

namespace Velmora.Game.Economy.Store.Practice;

/// <summary>
/// A store that takes no money and is as strict as a real one: it keeps each purchase on disk and reports it until it is confirmed.
/// </summary>
public sealed class PracticeStore : IStore, IStoreController
{
    public const string FILE = "PracticeStore.json";

    private readonly SaveFile _file = new(FILE);
    private readonly List<OpenPurchase> _open;
    private IStoreListener _listener = null!;

    public PracticeStore() => _open = read();

    public PracticeAnswer answer { get; set; }

    /// <summary>Lets the next starts fail.</summary>
    public InitializationFailureReason? startFailure { get; set; }

    public IReadOnlyList<StoreProduct> products { get; private set; } = [];

    public int unconfirmedCount => _open.Count;

    public void initialize(IReadOnlyList<ProductDefinition> products, IStoreListener listener) => later(() =>
    {
        _listener = listener;
        var prices = PracticePrices.load().cents;
        this.products = [.. products.Select(definition => describe(definition, prices.GetValueOrDefault(definition.id)))];
        if (startFailure is { } reason)
        {
            listener.onStoreInitializeFailed(reason);
            return;
        }
        listener.onStoreInitialized(this);
        foreach (var purchase in _open.ToArray())
            report(purchase);
    });

    public void initiatePurchase(string id)
    {
        var product = find(id) ?? new StoreProduct(new ProductDefinition(id, id));
        if (!product.availableToPurchase)
            fail(product, PurchaseFailureReason.ProductUnavailable);
        else if (_open.Find(purchase => purchase.productId == id) is { } open)
            fail(open.isDeferred ? product : withPurchase(product, open),
                open.isDeferred ? PurchaseFailureReason.ExistingPurchasePending : PurchaseFailureReason.DuplicateTransaction);
        else if (answer == PracticeAnswer.Ask)
            PracticeSheet.ask(product, () => sell(product), () => fail(product, PurchaseFailureReason.UserCancelled));
        else if (answer == PracticeAnswer.Decline)
            fail(product, PurchaseFailureReason.PaymentDeclined);
        else
            sell(product);
    }

    public void confirmPendingPurchase(StoreProduct product)
    {
        _open.RemoveAll(purchase => purchase.transactionId == product.transactionId);
        write();
    }

    public void approveDeferred()
    {
        foreach (var purchase in _open.FindAll(static purchase => purchase.isDeferred))
        {
            purchase.isDeferred = false;
            later(() => report(purchase));
        }
        write();
    }

    private static StoreProduct describe(ProductDefinition definition, int cents) => new(definition)
    {
        availableToPurchase = cents > 0,
        localizedPrice = cents / 100m,
        localizedPriceString = $"$ {cents / 100m:0.00}",
        localizedTitle = ProductTitles.of(definition.id),
        isoCurrencyCode = "USD",
    };

    private static StoreProduct withPurchase(StoreProduct product, OpenPurchase purchase) => product with
    {
        transactionId = purchase.transactionId,
        receipt = purchase.isDeferred ? null : "practice:" + purchase.transactionId,
        isDeferred = purchase.isDeferred,
    };

    private static void later(Action answer) => World.current.delays.add(0, true, answer);

    private StoreProduct? find(string id) => products.FirstOrDefault(product => product.definition.id == id);

    private void sell(StoreProduct product)
    {
        var purchase = new OpenPurchase
        {
            productId = product.definition.id, transactionId = Guid.NewGuid().ToString("N"),
            isDeferred = answer == PracticeAnswer.Defer
        };
        _open.Add(purchase);
        write();
        later(() => report(purchase));
    }

    private void fail(StoreProduct product, PurchaseFailureReason reason) => later(() => _listener.onPurchaseFailed(product, reason));

    /// <summary>A purchase of something that the game no longer sells waits for a game that does.</summary>
    private void report(OpenPurchase purchase)
    {
        if (find(purchase.productId) is { } product)
            _listener.processPurchase(withPurchase(product, purchase));
    }

    private void write() => _file.write(_file.announce(), Encoding.UTF8.GetBytes(JsonMapper.write(_open)));

    private List<OpenPurchase> read()
    {
        try
        {
            return _file.exists ? JsonMapper.read<List<OpenPurchase>?>(Encoding.UTF8.GetString(_file.read())) ?? [] : [];
        }
        catch (JsonException error)
        {
            Log.error($"[{nameof(PracticeStore)}] {FILE} can't be read and is set aside: {error.Message}");
            _file.setAside();
            return [];
        }
    }

    private sealed class OpenPurchase
    {
        public string productId = "";
        public string transactionId = "";
        public bool isDeferred;
    }
}
