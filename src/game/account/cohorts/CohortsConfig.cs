using Velmora.Game.Content.Configs;

namespace Velmora.Game.Account.Cohorts;

/// <summary>The groups of players that exist.</summary>
[Config(ConfigNames.COHORTS_CONFIG)]
public sealed class CohortsConfig : BaseConfig
{
    public List<Cohort> cohorts = [];

    public sealed class Cohort
    {
        public int id;
        public bool disable;
        public string name = "";
        public string description = "";
    }
}
