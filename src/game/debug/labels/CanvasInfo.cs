/*
 * Fills five labels each time the component is enabled, from the refill settings of the running
 * level, the level progression and the configuration cache. Later changes appear only when it is
 * enabled again.
 */
using Velmora.Game.Account.Levels;
using Velmora.Game.App.Session;
using Velmora.Game.Content.Configs;
using Velmora.Game.Core.Constants;
using static Velmora.Game.Debug.DebugActions;

namespace Velmora.Game.Debug.Labels;

/// <summary>Shows which level runs, and by which configuration its field is filled.</summary>
public sealed class CanvasInfo : Component
{
    [Field] private Label _drtba = null!;
    [Field] private Label _cellCost = null!;
    [Field] private Label _rtbaConf = null!;
    [Field] private Label _levelId = null!;
    [Field] private Label _confVersion = null!;

    protected override void onEnabled()
    {
        // Without a level there are no settings to read, and the labels keep their texts.
        if (level == null)
            return;
        var numbers = level.howFillTheFieldDecisionMaker.settings.getAlgorithmData();
        var current = GameSession.service<ILevelProgression>().getCurrentLevelId();
        // One call answers both questions: whether the embedded configuration is in use, and which
        // version to show below.
        var isBuiltIn = CacheConfigProvider.isConfigEmbedded(ConfigNames.RTBA_CONFIG, new ConfigCache(""),
            new EmbeddedConfigProvider(), out var version);
        _drtba.text = numbers.rtbaEnable ? "DRTBA: ON" : "DRTBA: OFF";
        _cellCost.text = $"Cell cost: {numbers.minCostOfTheCell_Cs}";
        _rtbaConf.text = isBuiltIn ? "RTBAconf: Local" : $"RTBAconf: Server {ApplicationConstants.ENV}";
        _confVersion.text = $"{version}";
        _levelId.text = $"LevelID: {current}";
    }
}
