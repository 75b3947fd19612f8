using Velmora.Game.Match3.Model;

namespace Velmora.Game.Account.Levels;

/// <summary>The descriptions of the levels around the player's place; null where one is not on this device.</summary>
public interface ILevelInfoProvider
{
    LevelVO? currentLevel { get; }

    LevelVO? previousLevel { get; }

    LevelVO? nextLevel { get; }
}
