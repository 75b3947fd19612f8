using Velmora.Game.App.Session;
using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Matching;
using Velmora.Game.Match3.Model;
using static Velmora.Game.Debug.DebugActions;

namespace Velmora.Game.Debug.Level;

/// <summary>A column of icons beside a running level. Each puts its bonus on a random cell, while the level is played on.</summary>
public sealed class TestAnimationPanel : Component
{
    private const int TARGETS_OF_A_GLIDER = 2;

    [Field] private SceneObject _panel = null!;

    public void ShowHideClicked() => _panel.setActive(!_panel.activeSelf);

    public void addBonus(BonusTypes type)
    {
        addRandomBonus(type);
        GameSession.Instance?.InvokeTrackingEvent(Tracking.Tracking.USE_DEBUG_PANEL);
    }

    public void addBombAndRocket()
    {
        addRandomBonus(BonusTypes.BOMB);
        addRandomBonus(BonusTypes.ROCKET_V);
    }

    /// <summary>From now on every glider of this level sends out two.</summary>
    public void doubleGliders() =>
        level?.commandRunner.getCommand<PConvertAndExplodeCommand>(CommandTypes.P_CONVERT_AND_EXPLODE)?.bonusBehaviourRunner.gliderTargets.setNumberOfTargets(TARGETS_OF_A_GLIDER, true);

    protected override void onEnabled() => _panel.setActive(false);
}
