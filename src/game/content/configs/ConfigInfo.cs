namespace Velmora.Game.Content.Configs;

/// <summary>A configuration together with its version. Nothing uses it today.</summary>
public sealed record ConfigInfo<T>(int version, T config) where T : BaseConfig;
