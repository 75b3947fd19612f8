using Velmora.Game.Core.Constants;
using Velmora.Game.Ui.Binding;

namespace Velmora.Game.Level.Contexts;

/// <summary>The counter of moves.</summary>
public sealed class MoveCountPanelContext : DataContext
{
    public const string NAME = "moveCountPanel";

    public string? movesCount { get => getValue<string>(); set => setValue(value); }

    /// <summary>A trigger of the panel's animator.</summary>
    public string? trigger { get => getValue<string>(); set => setValue(value); }

    /// <summary>Put in by the view: where more moves fly to.</summary>
    public Func<Transform?>? getMovesPanelTransform { get => getValue<Func<Transform?>>(); set => setValue(value); }

    public void setCountOfMoves(int movesCount) => this.movesCount = movesCount.ToString();

    public void playShotAnimaiton() => trigger = GameVisualConstants.SHOT_TRIGGER_KEY;
}
