using Velmora.Engine;

namespace Velmora.Game.Core.Sound;

/// <summary>Plays the game's sounds by key.</summary>
public sealed class SoundManager : Component
{
    public static void play(SoundKeys soundKey)
    {
    }

    public static void play(UISoundKeys soundKey)
    {
    }

    public static void play(ComboSoundKeys soundKey)
    {
    }
}
