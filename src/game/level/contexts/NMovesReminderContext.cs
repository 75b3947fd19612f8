using Velmora.Game.Core.Events;
using Velmora.Game.Match3.Engine;
using Velmora.Game.Ui.Binding;

namespace Velmora.Game.Level.Contexts;

/// <summary>Reminds the player when only a few moves are left.</summary>
public sealed class NMovesReminderContext : DataContext
{
    public const string NAME = "nMovesReminder";
    public const int kMovesLeftToRemind = 5;

    private readonly Func<ILevelController> _getLevelController;
    private NMovesLeftTriggerpoint? _gameTriggerpoint;

    public NMovesReminderContext(Func<ILevelController> getLevelController, IEventManager eventManager)
    {
        _getLevelController = getLevelController;
        string[] ends = [GameSceneEvents.LevelCompleted, GameSceneEvents.LevelFailed, GameSceneEvents.LevelExit];
        eventManager.addListener(GameSceneEvents.PlayerMadeFirstMove, arm);
        foreach (var end in ends)
            eventManager.addListener(end, hide);
        unregistered += () =>
        {
            _gameTriggerpoint?.stop();
            eventManager.removeListener(GameSceneEvents.PlayerMadeFirstMove, arm);
            foreach (var end in ends)
                eventManager.removeListener(end, hide);
        };
    }

    public int movesLeft { get => getValue<int>(); set => setValue(value); }

    public bool showAnimation { get => getValue<bool>(); set => setValue(value); }

    private void arm()
    {
        _gameTriggerpoint?.stop();
        _gameTriggerpoint = new NMovesLeftTriggerpoint(kMovesLeftToRemind, _getLevelController());
        _gameTriggerpoint.fulfilled += remind;
        hide();
    }

    private void remind(int count)
    {
        movesLeft = count;
        showAnimation = true;
    }

    private void hide() => showAnimation = false;
}
