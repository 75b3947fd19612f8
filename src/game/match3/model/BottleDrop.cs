using Newtonsoft.Json;

namespace Velmora.Game.Match3.Model;

/// <summary>One thing that a bottle may release. Drops of the same index are alternatives for one release.</summary>
public sealed record BottleDrop
{
    public int dropIndex;
    public int bonusType;
    public int gemColor;

    [JsonIgnore]
    public BonusTypes bonusTypeProp => (BonusTypes)bonusType;
}
