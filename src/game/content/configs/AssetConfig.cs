/*
 * Holds a package entry under one-letter JSON keys, with readable properties that return the same
 * fields and are kept out of the JSON.
 */
using Newtonsoft.Json;

namespace Velmora.Game.Content.Configs;

/// <summary>One content package and its current version.</summary>
public sealed class AssetConfig
{
    public AssetTypes t;
    public int v;
    public string n = "";
    public AssetMetadata m = new();

    [JsonIgnore] public AssetTypes type => t;

    [JsonIgnore] public int version => v;

    [JsonIgnore] public string name => n;

    [JsonIgnore] public AssetMetadata metadata => m;
}
