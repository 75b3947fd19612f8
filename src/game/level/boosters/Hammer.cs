using System.Numerics;
using Velmora.Game.Core.Sound;
using Velmora.Game.Match3.Boosters;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Level.Boosters;

/// <summary>The hammer that swings at a cell. Its animation also ends it.</summary>
public sealed class Hammer : InGameBoosterInstance
{
    public override InGameBoosterTypes type => InGameBoosterTypes.HAMMER;

    public override void showBoosterOnField(Vector3 newPos, Cell cell, Cell? destinationCell)
    {
        base.showBoosterOnField(newPos, cell, destinationCell);
        get<Animator>()!.setTrigger("Action");
    }

    public void soundStart() => SoundManager.play(SoundKeys.ERASER_ACTION);
}
