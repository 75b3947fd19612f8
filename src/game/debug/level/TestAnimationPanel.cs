using Velmora.Game.App.Session;
using Velmora.Game.Match3.Matching;
using Velmora.Game.Match3.Model;
using static Velmora.Game.Debug.DebugActions;

namespace Velmora.Game.Debug.Level;

/// <summary>
/// A column of icons beside a running level. Each puts its bonus on a random cell, while
/// the level is played on. Below them are the ways to other levels.
/// </summary>
public sealed class TestAnimationPanel : Component
{
    public const int COLORFUL_BOMB = 6;
    public const int BOMB_AND_ROCKET = 7;

    /// <summary>From now on every glider of the level sends out two.</summary>
    public const int TWO_GLIDERS = 8;

    private const int TARGETS_OF_A_GLIDER = 2;

    [Field] private SceneObject _panel = null!;

    private LevelReference _level = LevelReference.first;

    public void ShowHideClicked() => _panel.setActive(!_panel.activeSelf);

    public void OnAddNewBonus(int type)
    {
        switch (type)
        {
            case < COLORFUL_BOMB:
                addRandomBonus((BonusTypes)type);
                GameSession.Instance?.InvokeTrackingEvent(Tracking.Tracking.USE_DEBUG_PANEL);
                break;
            case COLORFUL_BOMB:
                addRandomBonus(BonusTypes.RAINBOW);
                break;
            case BOMB_AND_ROCKET:
                addRandomBonus(BonusTypes.BOMB);
                addRandomBonus(BonusTypes.ROCKET_V);
                break;
            case TWO_GLIDERS:
                level?.commandRunner.getCommand<PConvertAndExplodeCommand>().bonusBehaviourRunner.gliderTargets
                    .setNumberOfTargets(TARGETS_OF_A_GLIDER, true);
                break;
        }
    }

    public void OnInputLevelChanged(string text) => _level = _level.read(text);

    public void GoToLevel() => goToLevel(_level).forget();

    public void PrevLevelClicked() => changeLevel(static levels => levels.gotoPreviousLevel());

    public void NextLevelClicked() => changeLevel(static levels => levels.gotoNextLevel());

    protected override void onEnabled() => _panel.setActive(false);
}
