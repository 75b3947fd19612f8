using Velmora.Game.Content.Configs;

namespace Velmora.Game.Events.Generator;

/// <summary>The store packs of the limited-time generator.</summary>
[Config(ConfigNames.GENERATOR_CONFIG)]
public sealed class GeneratorConfig : BaseConfig
{
    public List<GeneratorConfigItem> generators = [];
}
