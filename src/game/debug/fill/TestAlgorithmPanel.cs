using Velmora.Game.Content.Configs;
using static Velmora.Game.Debug.DebugActions;

namespace Velmora.Game.Debug.Fill;

/// <summary>Shows the worths by which the field is refilled, and notes a tester's own on the device. The refill doesn't read those.</summary>
public sealed class TestAlgorithmPanel : Component
{
    private static readonly (string setting, Func<RtbaConfig, float> read)[] _worths =
    [
        ("minCellWorthCount", static rtba => rtba.algorithm.minCell),
        ("maxCellWorthCount", static rtba => rtba.algorithm.maxCell),
        ("match3Worth", static rtba => rtba.possibleCombinations.m3),
        ("rocketHWorth", static rtba => rtba.possibleCombinations.rocketH),
        ("rocketVWorth", static rtba => rtba.possibleCombinations.rocketV),
        ("jetWorth", static rtba => rtba.possibleCombinations.glider),
        ("bombWorth", static rtba => rtba.possibleCombinations.bomb),
        ("rainbowWorth", static rtba => rtba.possibleCombinations.rainbow),
    ];

    /// <summary>In the order of the worths.</summary>
    [Field] private List<TextField> _inputs = [];

    private static RtbaConfig config => level?.howFillTheFieldDecisionMaker.settings.rtba ?? new RtbaConfig();

    public void OnSaveClicked()
    {
        foreach (var (worth, input) in _worths.Zip(_inputs))
            World.current.settings.setFloat(worth.setting, float.TryParse(input.text, out var typed) ? typed : worth.read(config));
        World.current.settings.save();
    }

    protected override void onEnabled()
    {
        foreach (var (worth, input) in _worths.Zip(_inputs))
            input.setQuietly($"{worth.read(config)}");
    }
}
