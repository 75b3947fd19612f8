using Velmora.Game.Content.Configs;

namespace Velmora.Spare.Content;

/// <summary>A configuration together with its version. Nothing uses it today.</summary>
public sealed record ConfigInfo<T>(int version, T config) where T : BaseConfig;
