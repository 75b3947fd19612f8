using Velmora.Game.Match3.Engine;

namespace Velmora.Game.Match3.Matching.Hints;

/// <summary>Shows the move that the last search has found.</summary>
public sealed class ShowHintsCommand : FieldCommand<Nothing, Nothing>
{
    /// <summary>Seconds of rest after which the player is shown a move.</summary>
    public const float HINT_DELAY = 2;

    private IHintManager? _hintManager;

    public override void initialize(ILevelController controller)
    {
        name = "SHOW_HINTS_COMMAND";
        base.initialize(controller);
        _hintManager = controller.hintManager;
        _hintManager?.setHintEnabled(true);
    }

    public override void destroy()
    {
        _hintManager?.hideAllHints();
        _hintManager?.setHintEnabled(false);
    }

    protected override void executeExt(Nothing data, Success success)
    {
        var model = controller.levelModel;
        _hintManager?.hidePossiblePreviousHint(model.getAllCells());
        _hintManager?.showHint(model.hintCombination);
        success(default);
    }
}
