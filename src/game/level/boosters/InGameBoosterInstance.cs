using System.Numerics;
using Velmora.Game.Match3.Boosters;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Level.Boosters;

/// <summary>A booster as it is seen on the field. At the moment of its blow it hands over to the level.</summary>
public abstract class InGameBoosterInstance : Component
{
    protected Cell? _selectedCell;
    protected Cell? _destinationCell;

    public abstract InGameBoosterTypes type { get; }

    /// <summary>Called by the animation at the moment of the blow. It counts once for each use.</summary>
    public void AnimationEnded()
    {
        var cell = _selectedCell;
        _selectedCell = null;
        if (cell != null)
            InGameBooserButtonsStateController.useIngameBooster(type, cell, _destinationCell);
    }

    public virtual void showBoosterOnField(Vector3 newPos, Cell cell, Cell? destinationCell)
    {
        (_selectedCell, _destinationCell) = (cell, destinationCell);
        transform.position = newPos;
    }

    /// <summary>Has the pictures of its show read.</summary>
    public virtual Task bringPictures() => Pictures.bring(sceneObject);

    /// <summary>Takes away whatever is left of a use.</summary>
    public virtual void hide() => sceneObject.setActive(false);
}
