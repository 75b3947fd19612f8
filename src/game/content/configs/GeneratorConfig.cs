namespace Velmora.Game.Content.Configs;

/// <summary>The store packs of the limited-time generator.</summary>
public sealed class GeneratorConfig : BaseConfig
{
    public List<GeneratorConfigItem> generators = [];
}
