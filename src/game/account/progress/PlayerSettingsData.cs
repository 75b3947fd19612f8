using Velmora.Game.Core.Json;

namespace Velmora.Game.Account.Progress;

/// <summary>Settings that travel with the progress.</summary>
[KeepsUnknown]
public sealed class PlayerSettingsData
{
    public bool music = true;
    public bool sfx = true;

    public string? language { get; set; }

    /// <summary>Whether refilled pieces adapt their difficulty to this player.</summary>
    public bool rtba { get; set; }

    public void setInitialValues()
    {
        language = "English";
        sfx = true;
        rtba = true;
        music = true;
    }
}
