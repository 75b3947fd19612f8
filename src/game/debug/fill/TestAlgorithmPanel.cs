/*
 * Fills the input fields with the refill's current worths, takes over what a tester types, and
 * stores the result on the device when asked. Enabling the panel loads the data, each EditEnd
 * method parses one field into it, and OnSaveClicked writes it out. Settings, inputs and worths
 * are matched by position alone.
 */
using Velmora.Game.Match3.Fill;
using Velmora.Game.Match3.Fill.Algorithm;
using static Velmora.Game.Core.Constants.ApplicationConstants;
using static Velmora.Game.Debug.DebugActions;

namespace Velmora.Game.Debug.Fill;

/// <summary>
/// Shows the worths by which the field is refilled, and notes a tester's own on the device. The refill doesn't read those.
/// </summary>
public sealed class TestAlgorithmPanel : Component
{
    /// <summary>
    /// The order is shared with worths, with _inputs and with the indexes passed to read. Moving an
    /// entry in one place without the others would store a worth under the wrong key.
    /// </summary>
    private static readonly string[] _settings =
    [
        MIN_CELL_WORTH_KEY_PLAYER_PREFS_KEY, MAX_CELL_WORTH_KEY_PLAYER_PREFS_KEY, MATCH_3_WORTH_PLAYER_PREFS_KEY,
        ROCKET_H_WORTH_PLAYER_PREFS_KEY, ROCKET_V_WORTH_PLAYER_PREFS_KEY, JET_WORTH_PLAYER_PREFS_KEY, BOMB_WORTH_PLAYER_PREFS_KEY,
        RAINBOW_WORTH_PLAYER_PREFS_KEY,
    ];

    /// <summary>In the order of the settings.</summary>
    [Field] private List<TextField> _inputs = [];

    private GFF_AlgorithmDataVO _algoritmVO = new();

    /// <summary>
    /// Built anew on each read, so it holds the values of that moment, and changing the array
    /// doesn't change the data.
    /// </summary>
    private float[] worths =>
    [
        _algoritmVO.minCostOfTheCell_Cs, _algoritmVO.maxCostOfTheCell_Cm, _algoritmVO.possible_match3Worth,
        _algoritmVO.possible_rocketHWorth,
        _algoritmVO.possible_rocketVWorth, _algoritmVO.possible_gliderWorth, _algoritmVO.possible_bombWorth,
        _algoritmVO.possible_rainbowWorth,
    ];

    public void MinCellWorthEditEnd() => read(0, ref _algoritmVO.minCostOfTheCell_Cs);

    public void MaxCellWorthEditEnd() => read(1, ref _algoritmVO.maxCostOfTheCell_Cm);

    public void match3WorthEditEnd() => read(2, ref _algoritmVO.possible_match3Worth);

    public void rocketHWorthEditEnd() => read(3, ref _algoritmVO.possible_rocketHWorth);

    public void rocketVWorthEditEnd() => read(4, ref _algoritmVO.possible_rocketVWorth);

    public void jetWorthEditEnd() => read(5, ref _algoritmVO.possible_gliderWorth);

    public void bombWorthEditEnd() => read(6, ref _algoritmVO.possible_bombWorth);

    public void rainbowWorthEditEnd() => read(7, ref _algoritmVO.possible_rainbowWorth);

    public void OnSaveClicked()
    {
        // Writes all the worths, edited or not. Zip stops at the shorter side, so a missing entry
        // is dropped without an error.
        foreach (var (setting, worth) in _settings.Zip(worths))
            World.current.settings.setFloat(setting, worth);
        World.current.settings.save();
    }

    protected override void onEnabled()
    {
        // Takes the running level's settings, or fresh ones where there is no level. Edits that
        // weren't saved are lost each time the panel is enabled.
        _algoritmVO = (level?.howFillTheFieldDecisionMaker.settings ?? new FillSettings()).getAlgorithmData();
        foreach (var (input, worth) in _inputs.Zip(worths))
            input.setQuietly($"{worth}");
    }

    /// <summary>
    /// Text that is no number leaves the earlier worth in place, though the field still shows what
    /// was typed. Parsing follows the device's culture, as does the text written in onEnabled, so
    /// the decimal signs agree.
    /// </summary>
    private void read(int input, ref float worth)
    {
        if (float.TryParse(_inputs[input].text, out var typed))
            worth = typed;
    }
}
