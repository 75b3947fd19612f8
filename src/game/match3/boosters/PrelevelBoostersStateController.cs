namespace Velmora.Game.Match3.Boosters;

/// <summary>Which boosters the popups before a level show as chosen. It lasts until the game ends and isn't saved.</summary>
public static class PrelevelBoostersStateController
{
    private static readonly Shared<Dictionary<PreGameBoosterTypes, bool>> boostersState = new(static () => []);

    public static void setState(PreGameBoosterTypes type, bool state) => boostersState.value[type] = state;

    public static bool getState(PreGameBoosterTypes type) => boostersState.value.GetValueOrDefault(type);
}
