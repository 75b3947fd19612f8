namespace Velmora.Game.Content.Parameters;

/// <summary>The times and counts of the match-3 game, by the names in <see cref="GameParametersKeys"/>.</summary>
public interface IGameParametersProvider
{
    /// <summary>Stores a whole number, a number or a text.</summary>
    void setValue<T>(string key, T value);

    int getIntValue(string key);

    float getFloatValue(string key);

    string getStringValue(string key);
}
