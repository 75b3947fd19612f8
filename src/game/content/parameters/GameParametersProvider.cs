namespace Velmora.Game.Content.Parameters;

/// <summary>Keeps the parameters of the match-3 game, one store for each type.</summary>
public sealed class GameParametersProvider : IGameParametersProvider
{
    private readonly Dictionary<string, int> _integerValues = [];
    private readonly Dictionary<string, float> _floatValues = [];
    private readonly Dictionary<string, string> _stringValues = [];

    public void setValue<T>(string key, T value)
    {
        switch (value)
        {
            case int number:
                _integerValues.Add(key, number);
                break;
            case float number:
                _floatValues.Add(key, number);
                break;
            case string text:
                _stringValues.Add(key, text);
                break;
            default:
                Log.error("Type " + typeof(T).Name + "is not supported");
                break;
        }
    }

    public int getIntValue(string key) => _integerValues[key];

    public float getFloatValue(string key) => _floatValues[key];

    public string getStringValue(string key) => _stringValues[key];

    /// <summary>Stores the values with which the game is played.</summary>
    public GameParametersProvider fillParameters()
    {
        setValue(GameParametersKeys.STEPS_TO_ACTIVATE_BONUS_BY_ANOTHER_BONUS, 1);
        setValue(GameParametersKeys.STEPS_TO_ACTIVATE_BONUS, 0);
        setValue(GameParametersKeys.STEPS_TO_ACTIVATE_SWITCHED_BONUS, 1);
        setValue(GameParametersKeys.STEPS_TO_ACTIVATE_BONUS_DURING_WIN_COMMAND, 4);
        setValue(GameParametersKeys.CELL_BLOCK_AFTER_EXPLOSION_TIME, 0.2f);
        setValue(GameParametersKeys.CELL_BLOCK_AFTER_RAINBOW_EXPLOSION_TIME, 0.3f);
        setValue(GameParametersKeys.SWITCH_ANIMATION_TIME, 0.245f);
        setValue(GameParametersKeys.GEM_EXPLOSION_TIME, 0.2f);
        setValue(GameParametersKeys.RAINBOW_TARGETING_TIME, 1.7f);
        setValue(GameParametersKeys.STEPS_TO_ACTIVATE_BONUS_SPAWNED_BY_RAINBOW, 2);
        setValue(GameParametersKeys.STEP_TIME, 0.051f);
        setValue(GameParametersKeys.BONUS_MODIFY_TIME, 0.2f);
        setValue(GameParametersKeys.GEM_CONVERT_TIME, 0.3f);
        setValue(GameParametersKeys.BOMB_EXPLOSION_CELL_LOCK_TIME, 0.4f);
        setValue(GameParametersKeys.ROCKET_EXPLOSION_CELL_LOCK_TIME, 0.5f);
        setValue(GameParametersKeys.IMMUNE_TO_DAMAGE_AFTER_CONVERT_TIME, 1.6f);
        setValue(GameParametersKeys.BOMB_LAUNCH_DELAY, 0.25f);
        setValue(GameParametersKeys.GLIDER_LAUNCH_DELAY, 0f);
        setValue(GameParametersKeys.BOMB_WAVE_EXPLOSTION_DELAY_COEF, 0.1f);
        setValue(GameParametersKeys.TRAIN_WAVE_EXPLOSTION_DELAY_COEF, 0.75f);
        setValue(GameParametersKeys.FIREWORK_WAVE_EXPLOSTION_DELAY_COEF, 0.75f);
        return this;
    }
}
