/*
 * LevelGame turns each value into the player that chooses moves.
 */
namespace Velmora.Tools.Bot;

/// <summary>Who plays.</summary>
public enum PlayerKinds
{
    Random,
    Greedy,
    Careful,
}
