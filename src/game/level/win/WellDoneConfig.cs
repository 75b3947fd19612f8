using System.Globalization;
using Velmora.Game.Content.Configs;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Level.Win;

/// <summary>What the player is told on winning a level.</summary>
[Config(ConfigNames.WELL_DONE_CONFIG)]
public sealed class WellDoneConfig : BaseConfig
{
    public string defaultText = "Well Done!";
    public Dictionary<string, string> levels = [];

    public string getWellDoneText(int level) =>
        levels.GetValueOrDefault(level.ToString(CultureInfo.InvariantCulture)) ?? defaultText;

    public string getWellDoneText(LevelID levelId) => getWellDoneText(levelId.id);
}
