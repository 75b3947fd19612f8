namespace Velmora.Game.Content.Configs;

/// <summary>What every configuration has: the name that says what it holds, and the version of its content.</summary>
public class BaseConfig
{
    public string name = "";
    public int version;
}
