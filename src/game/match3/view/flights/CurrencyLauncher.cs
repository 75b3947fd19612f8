using System.Numerics;
using Velmora.Engine;
using Velmora.Game.Core.Sound;

namespace Velmora.Game.Match3.View.Flights;

/// <summary>Lets crystals fly from bonuses that go off after the win to the counter on the screen.</summary>
public sealed class CurrencyLauncher : Component
{
    /// <summary>World units a second. Bonuses go off quickly one after another, and their crystals must not pile up in the air.</summary>
    private const float SPEED = 20;

    private readonly List<(Vector3 from, int amount)> _waiting = [];

    [Field] private FlyTargetsView _flights = null!;

    private Sprite? _crystal;
    private int _flyingItems;

    /// <summary>Where the counter is in the world; null until it is on the screen. Without a counter nothing flies.</summary>
    public Func<Vector3?>? getReceiverPosition;

    /// <summary>So many crystals have arrived.</summary>
    public event Action<int>? onArrived;

    /// <summary>Whether crystals are in the air or wait for the counter.</summary>
    public bool hasFlyingItems => _flyingItems > 0 || _waiting.Count > 0;

    public void launch(Vector3 from, int amount)
    {
        if (getReceiverPosition != null)
            _waiting.Add((from, amount));
    }

    /// <summary>What still waits is paid without a flight.</summary>
    public void completeAll()
    {
        foreach (var (_, amount) in _waiting)
            onArrived?.Invoke(amount);
        _waiting.Clear();
    }

    /// <summary>The player has left the level: the next win must not wait for what this one paid.</summary>
    protected override void onDisabled() => completeAll();

    protected override void onFrame()
    {
        if (_waiting.Count == 0 || getReceiverPosition?.Invoke() is not { } to)
            return;
        foreach (var (from, amount) in _waiting)
            fly(from, to, amount);
        _waiting.Clear();
    }

    private void fly(Vector3 from, Vector3 to, int amount)
    {
        _flyingItems++;
        _crystal ??= Sprites.load("Textures/GameField/Effects/crystal_1");
        var looks = World.current.looks;
        var past = from + new Vector3(looks.range(0.3f, 1.5f), looks.range(-2.3f, 0.5f), 0);
        _flights.fly(_crystal, from, past, to, SPEED, Color.fromBytes(0x9F, 0xE3, 0xF4), item =>
        {
            _flights.free(item);
            _flyingItems--;
            SoundManager.play(SoundKeys.CRYSTAL_HITS_TARGET);
            onArrived?.Invoke(amount);
        });
    }
}
