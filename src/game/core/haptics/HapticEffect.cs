namespace Velmora.Game.Core.Haptics;

/// <summary>One way to vibrate.</summary>
public abstract class HapticEffect : DataAsset
{
    public abstract void play();
}
