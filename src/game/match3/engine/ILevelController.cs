using Velmora.Game.Content.Parameters;
using Velmora.Game.Match3.Fill.Algorithm;
using Velmora.Game.Match3.Matching.Hints;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Engine;

/// <summary>The level that is being played, as every part of the match-3 game reaches it.</summary>
public interface ILevelController
{
    SessionStatus currentStatus { get; }

    /// <summary>The field.</summary>
    LevelModel levelModel { get; }

    /// <summary>Makes the pieces.</summary>
    EntityCreatorAndPool entityPool { get; }

    /// <summary>What happened in this attempt.</summary>
    ILevelHistory levelHistory { get; }

    CommandRunner commandRunner { get; }

    /// <summary>Decides what falls into the field.</summary>
    GFF_DecisionMaker howFillTheFieldDecisionMaker { get; }

    /// <summary>The times of the match-3 game.</summary>
    IGameParametersProvider gameParameters { get; }

    /// <summary>Shows the player a move.</summary>
    IHintManager hintManager { get; }

    /// <summary>Whether the player has swapped pieces or used a booster in this level.</summary>
    bool didPlayerMakeFirstMove { get; }

    /// <summary>Matches since the player's last move.</summary>
    int matchesInARow { get; set; }

    /// <summary>Matches since the player's last move that made no bonus.</summary>
    int matchesThreeInRow { get; set; }
}
