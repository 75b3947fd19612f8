using System.Numerics;
using Velmora.Engine;
using Velmora.Game.Core.Sound;
using Velmora.Game.Match3.Model;
using Velmora.Game.Match3.View.Effects;

namespace Velmora.Game.Match3.View.Layers;

/// <summary>The picture of a layered element: it follows the hit points, jumps a little at each hit and bursts at the last.</summary>
public abstract class ModifierView : Component, IModifierView
{
    private const float SHRINK_TIME = 0.12f;
    private static readonly Vector3 _hitPunch = new(-0.12f, 0.1f, 0);

    /// <summary>The burst at each hit but the last.</summary>
    [Field] private string _hitEffect = "";

    /// <summary>The burst at the last hit.</summary>
    [Field] private string _destroyEffect = "";

    private int _hp = int.MaxValue;

    protected EffectCreationHelper effects { get; private set; } = null!;

    /// <summary>The cell on which it lies; null for a cover.</summary>
    protected Cell? cell { get; private set; }

    public void init(Cell? ownCell, EffectCreationHelper effectsCreator) => (cell, effects) = (ownCell, effectsCreator);

    public virtual void onAdded(Modifier modifier)
    {
        _hp = modifier.hp;
        show(modifier);
    }

    public void onHit(Modifier modifier, Cell? hitCell, bool isNeedShowDestroyState)
    {
        var isHit = isNeedShowDestroyState && modifier.hp < _hp;
        _hp = modifier.hp;
        if (modifier.hp > 0)
            show(modifier);
        if (!isHit)
            return;
        burst(modifier.hp > 0 ? _hitEffect : _destroyEffect, modifier);
        if (modifier.hp > 0)
            jump();
        playSound(modifier);
    }

    public virtual void onRemoved(Modifier modifier, float viewDestroyDelay)
    {
        Tween.killAll(transform);
        if (viewDestroyDelay <= 0)
            sceneObject.destroy();
        else
            vanish();
    }

    public virtual void onPortal(Modifier modifier, Modifier.ModifierEffectAnimationStates state)
    {
    }

    public virtual void refresh(Modifier modifier, Cell? ownCell)
    {
    }

    /// <summary>Brings the picture in line with the element.</summary>
    protected abstract void show(Modifier modifier);

    /// <summary>The picture goes; what remains to be seen is the burst.</summary>
    protected virtual void vanish() =>
        transform.tweenScale(0.3f, SHRINK_TIME).ease(Ease.InQuad).onComplete(sceneObject.destroy);

    protected virtual void jump()
    {
        Tween.killAll(transform);
        transform.localScale = Vector3.One;
        transform.tweenPunchScale(_hitPunch, 0.3f, 3, 0.6f);
    }

    private void burst(string effect, Modifier modifier)
    {
        if (effect.Length > 0)
            effects.play(effect, cell?.position ?? transform.parent!.localPosition, 0, modifier.color);
    }

    private static void playSound(Modifier modifier)
    {
        switch (modifier)
        {
            case EntityModifier:
                SoundHelper.playDestroySound(modifier.entityModifierType);
                break;
            case { hp: > 0 }:
                SoundHelper.playRemoveHPSound(modifier.cellModifierType);
                break;
            default:
                SoundHelper.playDestroySound(modifier.cellModifierType);
                break;
        }
    }
}
