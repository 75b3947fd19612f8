/*
 * Hooks the level's click handler for as long as the panel is enabled. Enabling clears the choice,
 * installs changeEntity and shows the gem page; the select methods store a choice, and a tapped
 * cell then runs a command with it. Disabling removes the hook.
 */
using Velmora.Game.Match3.Bonus;
using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Model;
using static Velmora.Game.Debug.DebugActions;

namespace Velmora.Game.Debug.Level;

/// <summary>While it is open, a tap turns a piece into the chosen colour or bonus, and nothing is swapped.</summary>
public sealed class GameUI_GemsDebugPanel : Component
{
    [Field] private SceneObject _gemsPanel = null!;
    [Field] private SceneObject _bonusesPanel = null!;
    [Field] private Label _chosen = null!;

    private FieldClickHandler? _touches;
    /// <summary>
    /// Null until something is chosen. The number is a GemColors or a BonusTypes value, and isGem
    /// tells which.
    /// </summary>
    private (bool isGem, int type)? _choice;

    public void changePanelClicked() => showPage(!_gemsPanel.activeSelf);

    public void selectGem(GemColors color) => (_choice, _chosen.text) = ((true, (int)color), $"A tap puts {color}");

    public void selectBonus(BonusTypes type) => (_choice, _chosen.text) = ((false, (int)type), $"A tap puts {type}");

    public void closeClicked() => sceneObject.setActive(false);

    protected override void onEnabled()
    {
        (_choice, _chosen.text) = (null, "Choose, then tap cells");
        // Remembered so that onDisabled unhooks this same handler, even if level has changed by
        // then.
        _touches = level?.fieldClicklHandler;
        _touches?.changeEntity = changeEntity;
        showPage(true);
    }

    protected override void onDisabled() => _touches?.changeEntity = null;

    private void showPage(bool isGems)
    {
        _gemsPanel.setActive(isGems);
        _bonusesPanel.setActive(!isGems);
    }

    private void changeEntity(Cell cell)
    {
        // Taps before a choice do nothing. The choice is kept afterwards, so further taps place
        // the same piece.
        if (_choice is var (isGem, type))
            level?.commandRunner.runCommand(
                CommandKinds.ADD_DEBUG_BONUS_ON_POSITION, new DebugBonusAtPositionData(isGem, type, cell.positionInModel));
    }
}
