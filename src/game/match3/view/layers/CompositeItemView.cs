using Velmora.Engine;
using Velmora.Game.Match3.Model;
using Velmora.Game.Match3.View.Effects;

namespace Velmora.Game.Match3.View.Layers;

/// <summary>The one picture of an element that covers several cells. Its object stands in the middle of them.</summary>
public abstract class CompositeItemView : Component, ICompositeItemView
{
    private const float LIFT_TIME = 0.25f;

    [Field] private string _hitEffect = "";
    [Field] private string _destroyEffect = "";

    private int _hp;

    protected EffectCreationHelper effects { get; private set; } = null!;

    /// <summary>The cell in which the element begins.</summary>
    protected Cell rootCell { get; private set; } = null!;

    public void init(Cell root, CellModifier modifier, EffectCreationHelper effectsCreator)
    {
        rootCell = root;
        effects = effectsCreator;
        _hp = modifier.hp;
        show(modifier, modifier.hp);
    }

    public void onHit(int hp)
    {
        // All cells of the element report the same hit.
        if (hp >= _hp)
            return;
        _hp = hp;
        effects.play(hp > 0 ? _hitEffect : _destroyEffect, transform.localPosition);
        if (hp > 0)
        {
            show(null, hp);
            Tween.killAll(transform);
            transform.localScale = System.Numerics.Vector3.One;
            transform.tweenPunchScale(new System.Numerics.Vector3(-0.06f, 0.06f, 0), 0.35f, 3, 0.6f);
        }
        else
        {
            vanish();
        }
    }

    protected abstract void show(CellModifier? modifier, int hp);

    protected virtual void vanish() => transform.tweenScale(0, LIFT_TIME).ease(Ease.InBack).onComplete(sceneObject.destroy);
}
