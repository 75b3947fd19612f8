namespace Velmora.Game.Events.Framework.Moments;

/// <summary>The classes of a condition and its flow. "Lose" stands for LoseFlowCondition with LoseFlow.</summary>
public sealed record FlowNames(string condition, string flow)
{
    public static implicit operator FlowNames(string both) => (both, both);

    public static implicit operator FlowNames((string condition, string flow) stems) => new(stems.condition + "FlowCondition", stems.flow + "Flow");
}
