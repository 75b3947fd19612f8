namespace Velmora.Game.Match3.Model;

/// <summary>What a piece tells the picture that shows it. The rules never ask a picture anything.</summary>
public interface IEntityView
{
    /// <summary>The piece has come into use, or has changed its kind, subtype or covers.</summary>
    void updateView(Entity entity);

    /// <summary>The piece appears, new or changed into something else.</summary>
    void entityWillAppear(Entity entity);

    void changeAnimatorState(Entity entity, EntityAnimationTypes state);

    void resetAnimatorState(Entity entity, EntityAnimationTypes state);

    void setHp(Entity entity, int hp);

    /// <summary>The piece belongs to another cell now. Its picture stays where it is until it is moved or placed.</summary>
    void onCellChanged(Entity entity);

    /// <summary>Puts the picture into the middle of a cell at once.</summary>
    void placeInCell(Entity entity, Cell cell);

    void changeStateOfSwipeEffect(bool status, Directions direction);

    /// <summary>The piece has left the field and waits to be used again.</summary>
    void onParked(Entity entity);

    /// <summary>The piece will not be used again.</summary>
    void onDestroyed(Entity entity);
}
