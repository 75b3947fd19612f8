namespace Velmora.Engine;

/// <summary>Hears what a game without a window would play.</summary>
public interface ISoundListener
{
    /// <summary>A sound begins with the next samples.</summary>
    void onStarted(SoundClip clip, bool isMusic);

    /// <summary>What a frame sounds like, left and right in turn.</summary>
    void onHeard(ReadOnlySpan<float> samples);
}
