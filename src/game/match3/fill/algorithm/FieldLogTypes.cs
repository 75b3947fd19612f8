namespace Velmora.Game.Match3.Fill.Algorithm;

/// <summary>When a worker tells what the field is worth.</summary>
public enum FieldLogTypes
{
    WORTHY_CELLS_LOG = 0,
    AFTER_MOVE = 1,
    AFTER_COMBINATION = 2,

    /// <summary>Before the work.</summary>
    AFTER_SHOW_ALREADY_COMBINATIONS = 3,
}
