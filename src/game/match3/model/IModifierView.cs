namespace Velmora.Game.Match3.Model;

/// <summary>What a layered element tells the picture that shows it. The rules never ask a picture anything.</summary>
public interface IModifierView
{
    /// <summary>The element has entered the pool of a cell or piece; its layer and order are set.</summary>
    void onAdded(Modifier modifier);

    /// <summary>The hit points have changed.</summary>
    void onHit(Modifier modifier, Cell? cell, bool isNeedShowDestroyState);

    /// <summary>The element is gone; its picture stays for that many seconds.</summary>
    void onRemoved(Modifier modifier, float viewDestroyDelay);

    /// <summary>The piece under the element passes a portal.</summary>
    void onPortal(Modifier modifier, Modifier.ModifierEffectAnimationStates state);

    /// <summary>The picture is to be brought up to date with the element and its neighbours.</summary>
    void refresh(Modifier modifier, Cell? cell);
}
