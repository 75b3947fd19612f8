using System.Numerics;

namespace Velmora.Engine;

/// <summary>One property of one object that the clips of an animator move, with the value that it had before any of them did.</summary>
internal sealed class AnimatedSlot
{
    private Vector4 _first;
    private object? _firstThing;
    private object? _lastThing;

    internal AnimatedSlot(object target, AnimatedProperty property)
    {
        this.target = target;
        this.property = property;
        remember();
    }

    internal object target { get; }

    internal AnimatedProperty property { get; }

    /// <summary>Takes the present value for the one to put back.</summary>
    internal void remember()
    {
        if (property.isNumber)
            _first = property.read(target);
        else
            _firstThing = property.readThing(target);
    }

    internal Vector4 read() => property.isNumber ? property.read(target) : default;

    /// <summary>Shows a moment of a track; with a fade below 1 it is only so far on its way there.</summary>
    internal void show(ClipTrack track, float time, float fade, Vector4 from)
    {
        if (property.isNumber)
        {
            var value = track.numberAt(time);
            property.write(target, fade < 1 ? from + (value - from) * fade : value);
            return;
        }
        var thing = track.thingAt(time);
        if (!ReferenceEquals(thing, _lastThing))
            property.writeThing(target, _lastThing = thing);
    }

    internal void restore(float fade, Vector4 from)
    {
        if (property.isNumber)
            property.write(target, fade < 1 ? from + (_first - from) * fade : _first);
        else
            property.writeThing(target, _firstThing);
        forgetLast();
    }

    /// <summary>Called when another state begins: code may have written in between.</summary>
    internal void forgetLast() => _lastThing = this;
}
