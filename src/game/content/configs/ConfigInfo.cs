namespace Velmora.Game.Content.Configs;

/// <summary>A configuration together with its version.</summary>
public sealed record ConfigInfo<T>(int version, T config) where T : BaseConfig;
