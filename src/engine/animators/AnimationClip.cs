namespace Velmora.Engine;

/// <summary>A recorded motion: properties on their way through keys, and calls at set times.</summary>
public sealed class AnimationClip
{
    internal AnimationClip(string name, float length, bool isLooping, float rate, ClipTrack[] tracks, ClipEvent[] events)
    {
        this.name = name;
        this.length = length;
        this.isLooping = isLooping;
        this.rate = rate;
        this.tracks = tracks;
        this.events = events;
    }

    /// <summary>The last part of its path, or the name of the state that it was written in.</summary>
    public string name { get; }

    /// <summary>Seconds from start to end.</summary>
    public float length { get; }

    /// <summary>Whether it begins anew at its end.</summary>
    public bool isLooping { get; }

    /// <summary>
    /// How often in a second it changes what it moves; 0 in every frame. A large thing that drifts slowly looks the same with few
    /// changes, each of which has it drawn anew.
    /// </summary>
    public float rate { get; }

    /// <summary>The moment of the clip that shows at a time.</summary>
    internal float shownAt(float time) => rate > 0 && time < length ? MathF.Floor(time * rate) / rate : time;

    internal ClipTrack[] tracks { get; }

    internal ClipEvent[] events { get; }
}
