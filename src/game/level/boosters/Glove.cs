using System.Numerics;
using Velmora.Game.Match3.Boosters;
using Velmora.Game.Match3.Model;
using Velmora.Game.Match3.View.Swaps;

namespace Velmora.Game.Level.Boosters;

/// <summary>The glove. It is seen only once the level has agreed to its move.</summary>
public sealed class Glove : InGameBoosterInstance
{
    [Field] private SceneObject? _switchEffect;

    private SceneObject? _shownEffect;

    public override InGameBoosterTypes type => InGameBoosterTypes.GLOVE;

    public override void showBoosterOnField(Vector3 newPos, Cell cell, Cell? destinationCell)
    {
        base.showBoosterOnField(newPos, cell, destinationCell);
        sceneObject.setActive(false);
        AnimationEnded();
    }

    public override Task bringPictures() => _switchEffect == null ? Task.CompletedTask : Pictures.bring(_switchEffect);

    /// <summary>Carries the piece of one cell to the other; false when it has no picture.</summary>
    public bool tryToCarry(Cell from, Cell to)
    {
        if ((_shownEffect = _switchEffect?.copy())?.get<GloveSwitchEffect>() is not { } effect)
            return false;
        effect.approachTime = UseGloveCommand.DelayToPlayGloveAnimation;
        effect.show(from, to, hide);
        return true;
    }

    /// <summary>The picture hangs on a piece, and pieces are used again.</summary>
    public override void hide()
    {
        var shown = _shownEffect;
        _shownEffect = null;
        shown?.destroy();
        base.hide();
    }
}
