/*
 * Turns buttons and text fields into changes of the running level or jumps to another. Changes to
 * the running level go through closeAnd, which hides the panel and skips a tutorial step first.
 * Jumps use the shared debug actions, and wiping progress waits for the answer of the confirm
 * panel.
 */
using Velmora.Game.Economy;
using Velmora.Game.Level.Tutorial;
using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Model;
using static Velmora.Game.Debug.DebugActions;

namespace Velmora.Game.Debug.Level;

/// <summary>Lets a tester win the running level, shorten it, add bonuses to it, or leave it for another.</summary>
public sealed class GameUI_LevelDebugPanel : Component
{
    /// <summary>
    /// The order is what addBooster's index refers to: 0 is the glider, 4 the rainbow. An index
    /// outside gives the enum's zero value.
    /// </summary>
    private static readonly BonusTypes[] _bonuses = [BonusTypes.GLIDER, BonusTypes.ROCKET_H, BonusTypes.ROCKET_V,
        BonusTypes.BOMB, BonusTypes.RAINBOW];

    [Field] private ConfirmDebugPanel _confirmPanel = null!;
    [Field] private TextField _winMovesLeftInputFied = null!;

    private LevelReference _level = LevelReference.first;

    public void onBackClicked() => sceneObject.setActive(false);

    public void addCoins() => give(CurrencyTypes.COINS);

    public void addCrystals() => give(CurrencyTypes.CRYSTALS);

    /// <summary>
    /// Only remembers the level; goToLevel makes the jump.
    /// </summary>
    public void OnInputLevelChanged(string text) => _level = _level.read(text);

    /// <summary>
    /// The class name is needed, since this method hides the imported one of the same name.
    /// </summary>
    public void goToLevel() => DebugActions.goToLevel(_level).forget();

    public void MoveLevelBack() => changeLevel(static levels => levels.gotoPreviousLevel());

    public void MoveLevelForward() => changeLevel(static levels => levels.gotoNextLevel());

    public void addBooster(int index) => addRandomBonus(_bonuses.ElementAtOrDefault(index));

    public void setSingleTurnLeft() => closeAnd(static running => running.setSingleTurn_TEST_ONLY());

    public void winLevelWithSetMoves()
    {
        // Text that is no whole number, or a negative one, is ignored and the panel stays open; 0
        // is accepted.
        if (int.TryParse(_winMovesLeftInputFied.text, out var moves) && moves >= 0)
            closeAnd(running => running.win_with_moves_left_TEST_ONLY(moves));
    }

    public void Winlevel() => closeAnd(static running => running.win_TEST_ONLY());

    public void dropMatchGameProgress() => _confirmPanel.sceneObject.setActive(true);

    /// <summary>
    /// Paired with onDisabled, so that reopening the panel doesn't add a second handler and one
    /// answer is handled once.
    /// </summary>
    protected override void onEnabled() => _confirmPanel.answer += onAnswer;

    protected override void onDisabled() => _confirmPanel.answer -= onAnswer;

    private static void onAnswer(bool isYes)
    {
        if (isYes)
            wipeProgress();
    }

    private void closeAnd(Action<LevelController> change)
    {
        onBackClicked();
        if (World.current.find<TutorialManager>() is { } tutorial && tutorial.getCurrentTutorialStep() != null)
            tutorial.skip();
        // Without a level the panel has still closed, but nothing else changes.
        if (level is { } running)
            change(running);
    }
}
