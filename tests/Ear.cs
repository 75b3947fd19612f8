using Velmora.Engine;

namespace Velmora.Tests;

/// <summary>Remembers the names of the sounds that a game has begun.</summary>
internal sealed class Ear : ISoundListener
{
    public List<string> started { get; } = [];

    public void onStarted(SoundClip clip, bool isMusic) => started.Add(clip.name);

    public void onHeard(ReadOnlySpan<float> samples) { }
}
