using System.Numerics;
using Velmora.Game.Core.Constants;
using Velmora.Game.Match3.Elements;
using Velmora.Game.Match3.Feedback;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.View.Layers;

/// <summary>The picture of a layered element: it follows the hit points, plays its animation at each hit and bursts when it goes.</summary>
public abstract class ModifierView : Component, IModifierView
{
    /// <summary>The burst at each hit but the last.</summary>
    [Field] private string _hitEffect = "";

    /// <summary>The burst when it goes.</summary>
    [Field] private string _destroyEffect = "";

    private Cell? _cell;
    private int? _hp;

    /// <summary>Null for what is never hit.</summary>
    protected Animator? animator { get; private set; }

    protected LayerViews home { get; private set; } = null!;

    /// <summary>The piece on which a cover lies.</summary>
    protected Entity? entity { get; private set; }

    /// <summary>The cell on which it lies or begins; null for the cover of a piece that has no place yet.</summary>
    protected Cell? cell => _cell ?? entity?.cell;

    public void init(LayerViews maker, Cell? ownCell, Entity? covered) =>
        (home, _cell, entity, animator) = (maker, ownCell, covered, get<Animator>());

    public void onAdded(Modifier modifier)
    {
        // After a trial run of the rules every element is put back into its pool.
        if (_hp != null)
            return;
        _hp = modifier.hp;
        setUp(modifier);
        show(modifier);
    }

    public virtual void onHit(Modifier modifier, Cell? hitCell, bool isNeedShowDestroyState)
    {
        // All cells of a large element report the same hit.
        if (modifier.hp == _hp)
            return;
        var isHit = isNeedShowDestroyState && modifier.hp < _hp;
        _hp = modifier.hp;
        show(modifier);
        // The last hit is shown by the removal that follows it; a cup of pencils never has one.
        if (isHit && (modifier.hp > 0 || modifier is CellModifier && !ElementTable.of(modifier.cellModifierType).wearsOut))
            strike(modifier, Math.Max(1, modifier.hp), AnimationStatesConstants.GEM__DESTROY);
    }

    public virtual void onRemoved(Modifier modifier, float viewDestroyDelay)
    {
        if (viewDestroyDelay <= 0 || animator == null || !sceneObject.isActive)
        {
            sceneObject.destroy();
            return;
        }
        // Its piece may fall or burst while it still fades.
        if (entity != null)
            transform.setParent(home.root);
        strike(modifier, 0, entity != null && modifier.hp > 0
            ? GameVisualConstants.WIN_DESTROY_MODIFIER_TRIGGER_KEY
            : AnimationStatesConstants.GEM__DESTROY);
        sceneObject.destroyAfter(viewDestroyDelay);
    }

    public void onPortal(Modifier modifier, Modifier.ModifierEffectAnimationStates state) => animator?.setTrigger(
        state == Modifier.ModifierEffectAnimationStates.PORTAL_IN
            ? PortalAdditionalData.PORTAL_IN_KEY
            : PortalAdditionalData.PORTAL_OUT_KEY);

    public virtual void refresh(Modifier modifier, Cell? ownCell)
    {
    }

    /// <summary>Builds what stays as long as the element does.</summary>
    protected virtual void setUp(Modifier modifier)
    {
    }

    /// <summary>Brings the picture in line with the hit points.</summary>
    protected virtual void show(Modifier modifier)
    {
    }

    private void strike(Modifier modifier, int hpLeft, string trigger)
    {
        animator?.setNumber(GameVisualConstants.HP_KEY, hpLeft);
        animator?.setTrigger(trigger);
        if ((hpLeft > 0 ? _hitEffect : _destroyEffect) is { Length: > 0 } effect)
            home.effects.play(effect, new Vector3(home.root.toLocal(transform.toWorld(Vector2.Zero)), 0), 0, modifier.color);
        if (modifier is EntityModifier)
            SoundHelper.playDestroySound(modifier.entityModifierType);
        else if (hpLeft > 0)
            SoundHelper.playRemoveHPSound(modifier.cellModifierType);
        else
            SoundHelper.playDestroySound(modifier.cellModifierType);
    }
}
