namespace Velmora.Engine;

/// <summary>What happens at the ends of a <see cref="ScrollView"/>.</summary>
public enum ScrollLimits { Elastic, Clamped, None }
