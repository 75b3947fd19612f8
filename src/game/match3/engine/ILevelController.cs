using Velmora.Game.Match3.Matching.Hints;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Engine;

/// <summary>The level that is being played, as every part of the match-3 game reaches it.</summary>
public interface ILevelController
{
    /// <summary>The field.</summary>
    LevelModel levelModel { get; }

    CommandRunner commandRunner { get; }

    /// <summary>Shows the player a move.</summary>
    IHintManager hintManager { get; }

    /// <summary>Whether the player has swapped pieces or used a booster in this level.</summary>
    bool didPlayerMakeFirstMove { get; }
}
