using Velmora.Game.Core.Ui;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.View.Effects;

/// <summary>A piece lights up in its colour at the moment when a rainbow's beam leaves for it.</summary>
public sealed class GemRainbowDestroyEffect : GameFieldEffect
{
    private Cell _destinationCell = null!;
    private float _delay;
    private ObjectPool _effectsPool = null!;
    private SceneObject? _burst;

    protected override bool isInRealTime => true;

    /// <summary>The effect, ready to be played. The lifetime counts from the end of the delay.</summary>
    public static GemRainbowDestroyEffect create(
        EffectCreationHelper creator, Cell destinationCell, float delay, float lifetime, ObjectPool effectsPool)
    {
        var effect = creator.create<GemRainbowDestroyEffect>();
        (effect._destinationCell, effect._delay, effect._effectsPool) = (destinationCell, delay, effectsPool);
        effect.globalEffectLifetime = delay + lifetime;
        return effect;
    }

    public override void hideEffect()
    {
        if (exists(_burst))
        {
            _burst.setActive(false);
            _effectsPool.returnObjectToPool(_burst);
        }
        _burst = null;
    }

    protected override void onFrame()
    {
        if (_burst != null || !hasReached(_delay))
            return;
        _burst = _effectsPool.getObject();
        _burst.transform.localPosition = _destinationCell.position;
        _burst.setActive(true);
    }

    protected override void onRecycled() => _destinationCell = null!;
}
