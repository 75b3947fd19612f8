using Velmora.Engine;
using Velmora.Game.Match3.Engine;

namespace Velmora.Game.Match3.View.Messages;

/// <summary>Everything that is said over the field of a level.</summary>
public sealed class FieldMessages : Component
{
    [Field] private ComboMessage _combo = null!;
    [Field] private ReshuffleView _reshuffle = null!;

    /// <summary>Speaks for the levels of this controller from now on.</summary>
    public void attach(LevelController controller, LevelView view)
    {
        controller.reshuffleView = _reshuffle;
        controller.showComboMessage += matches => _combo.show(matches, view.getGameFieldXCenter());
    }
}
