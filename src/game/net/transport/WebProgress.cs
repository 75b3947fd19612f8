namespace Velmora.Game.Net.Transport;

/// <summary>How much of a reply has come. A worker writes it while the game reads it.</summary>
public sealed class WebProgress
{
    private float _value;

    /// <summary>From 0 to 1; 0 while nobody knows how much there is to come.</summary>
    public float value => Volatile.Read(ref _value);

    internal void set(long received, long? total)
    {
        if (total > 0)
            Volatile.Write(ref _value, Math.Min((float)received / total.Value, 1));
    }
}
