using System.Numerics;
using Velmora.Game.Economy.Wallet;
using Velmora.Game.Level.Boosters;
using Velmora.Game.Level.Panels;
using Velmora.Game.Level.Tutorial;
using Velmora.Game.Match3.Boosters;
using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.View.Messages;

namespace Velmora.Game.Level;

/// <summary>What stands around the field: the side panels, the wallet bar, the praise and the settings button.</summary>
public sealed class GameUI_OtherElements : Component
{
    public const float FADE_DURATION = 0.5f;

    private const float PANELS_FADE_DURATION = 0.25f;

    [Field] private Image _backgroundTint = null!;
    [Field] private PanelsBesideField _panels = null!;
    [Field] private LeftPanel _leftPanel = null!;
    [Field] private RightPanel _rightPanel = null!;
    [Field] private ComboMessage _comboMessage = null!;
    [Field] private ComboMessageCounterSenderSO _comboCounterSender = null!;
    [Field] private SettingsButton _settingsButton = null!;
    [Field] private List<CanvasGroup> _fadingPanels = [];

    private bool _isLevelWon;
    private float _tintAlphaValue;

    /// <summary>It belongs to the room.</summary>
    private static TopWalletPanel? topPanel => World.current.find<TopWalletPanel>();

    public PanelsBesideField panels => _panels;

    public void init(LevelController level)
    {
        _leftPanel.init();
        _rightPanel.init(level);
        _tintAlphaValue = _backgroundTint.color.a;
        _comboMessage.onMessageShown.add(_comboCounterSender.send);
        level.gameFieldFullyGenerated += _ => level.matchMonitor!.onCombinationAssembled += _ => _comboMessage.expect(level.matchesInARow);
    }

    public void startShowSidePanels() => showSidePanels(true);

    public void hideSidePanels() => showSidePanels(false);

    /// <summary>Clears the sides for the win popup. The panels are whole again when they are next shown.</summary>
    public void fadeOutSidePanels() => _fadingPanels.ForEach(static panel => panel.tweenAlpha(0, PANELS_FADE_DURATION));

    public void winFlowStarted()
    {
        _isLevelWon = true;
        _settingsButton.changeButtonState(false);
    }

    public void onLevelStarted()
    {
        _isLevelWon = false;
        disableTint();
        _settingsButton.changeButtonState(true);
    }

    public void onTutorialStepStarted()
    {
        _settingsButton.changeButtonState(false);
        _rightPanel.onTutorialStepStarted(World.current.find<TutorialManager>()?.getCurrentTutorialStep());
    }

    public void onTutorialStepEnded()
    {
        _settingsButton.changeButtonState(true);
        _rightPanel.onTutorialStepEnded();
    }

    public Vector3 getLeftPanelMovesPosition() => _leftPanel.getLeftPanelMovesPosition();

    /// <summary>A won level has its own banner, and no praise beside it.</summary>
    public void showCombo(int matchesInARow, float gameFieldCenter)
    {
        if (!_isLevelWon)
            _comboMessage.show(matchesInARow, gameFieldCenter);
    }

    public void hideCombo() => _comboMessage.sceneObject.setActive(false);

    /// <summary>Darkens what lies around the field while a booster waits for its cell.</summary>
    public void onInGameBoosterChangeState(InGameBoosterTypes type, bool isSelected)
    {
        Tween.killAll(_backgroundTint);
        if (isSelected)
        {
            _backgroundTint.sceneObject.setActive(true);
            _backgroundTint.tweenAlpha(_tintAlphaValue, FADE_DURATION).from(0);
        }
        else
        {
            _backgroundTint.tweenAlpha(0, FADE_DURATION).onComplete(() => _backgroundTint.sceneObject.setActive(false));
        }
        if (!_isLevelWon)
            _settingsButton.changeButtonStateDisablePanel(isSelected);
    }

    public void disableTint()
    {
        Tween.killAll(_backgroundTint);
        _backgroundTint.sceneObject.setActive(false);
    }

    public void lightGoals(bool areLit) => _leftPanel.isLit = areLit;

    public void moveCrystalsPanelToRightPosition() => topPanel?.moveCrystalsPanelToRightPosition();

    public void returnCrystalsPanelToInitialPosition() => topPanel?.returnCrystalsPanelToInitialPosition();

    protected override void onEnabled() => InGameBoosterButton.inGameBoosterChangeState += onInGameBoosterChangeState;

    protected override void onDisabled() => InGameBoosterButton.inGameBoosterChangeState -= onInGameBoosterChangeState;

    private void showSidePanels(bool areShown)
    {
        foreach (var panel in _fadingPanels)
        {
            Tween.killAll(panel);
            panel.alpha = 1;
        }
        _leftPanel.sceneObject.setActive(areShown);
        _rightPanel.sceneObject.setActive(areShown);
        _settingsButton.sceneObject.setActive(areShown);
    }
}
