namespace Velmora.Engine;

/// <summary>A recorded motion: properties on their way through keys, and calls at set times.</summary>
public sealed class AnimationClip
{
    internal AnimationClip(string name, float length, bool isLooping, ClipTrack[] tracks, ClipEvent[] events)
    {
        this.name = name;
        this.length = length;
        this.isLooping = isLooping;
        this.tracks = tracks;
        this.events = events;
    }

    /// <summary>The last part of its path, or the name of the state that it was written in.</summary>
    public string name { get; }

    /// <summary>Seconds from start to end.</summary>
    public float length { get; }

    /// <summary>Whether it begins anew at its end.</summary>
    public bool isLooping { get; }

    internal ClipTrack[] tracks { get; }

    internal ClipEvent[] events { get; }
}
