using System.Runtime.Serialization;

namespace Velmora.Game.Match3.Boosters;

/// <summary>The boosters used while a level runs.</summary>
public enum InGameBoosterTypes
{
    HAMMER = 0,

    /// <summary>Configurations know it by its first name.</summary>
    [EnumMember(Value = "DICE")]
    GLOVE = 1,

    TRAIN = 2,
    FIREWORKS = 3,
}
