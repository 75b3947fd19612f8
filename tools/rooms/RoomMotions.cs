/*
 * Builds the XML of an animator with a Main layer that fades in and out, a Start layer, and a
 * looping layer for each part that has a move. START takes the Start layer to Started, whose clip
 * sets a trigger for each part, and that trigger sends the part's layer from Still to Moving.
 */
using System.Numerics;
using System.Xml.Linq;
using Velmora.Engine;
using Velmora.Game.Rooms.Scene.Items;
using static Velmora.Rooms.Xml;

namespace Velmora.Rooms;

/// <summary>
/// Makes the animator of an animated variant. Each part has a layer, since each has its own beat, and begins where it rests.
/// </summary>
internal static class RoomMotions
{
    private const string START = AnimatedAssetConstants.ENABLE_ANIMATION_TRIGGER;

    /// <summary>
    /// Heights at even steps through a round, as fractions of the move's share. Both ends are 0, so
    /// the loop closes without a jump.
    /// </summary>
    private static readonly float[] _flickers = [0, 0.8f, -0.4f, 1, -0.9f, 0.3f, -0.6f, 0];

    public static XElement animatorOf(IEnumerable<(string part, Vector2 place, RoomSource.Move? move)> parts) => new("animator",
        new[] { "Show", "ShowImmediate", "Hide", START }.Select(name => new XElement("trigger", with("name", name))),
        parts.Select(x => new XElement("trigger", with("name", x.part))),
        new XElement("layer", with("name", "Main"),
            state("Shown", clip(track(null, "alpha", "0: 1"))),
            state("Show", clip(track(null, "alpha", "0: 0; 0.2: 1"))),
            state("Hide", clip(track(null, "alpha", "0: 1; 0.2: 0"))),
            new XElement("any", to("Shown", "ShowImmediate"), to("Show", "Show"), to("Hide", "Hide"))),
        // A trigger is used up by one layer, so that one tells the others.
        new XElement("layer", with("name", "Start"),
            state("Still", to("Started", START)),
            state("Started", clip(parts.Select(x => new XElement("event", with("at", 0), with("call", $"setTrigger('{x.part}')")))))),
        parts.Where(x => x.move != null).Select(x => new XElement("layer", with("name", x.part),
            state("Still", to("Moving", x.part)),
            state("Moving", clip(with("loop", true), tracksOf(x.part, x.place, x.move!))))));

    private static XElement[] tracksOf(string part, Vector2 place, RoomSource.Move move)
    {
        // The amount is read by kind: pixels turned into units for way, a percentage for share,
        // and as it stands for rotation. An amount of 8 makes a pulse between 0.92 and 1.08.
        var (way, share, round) = (move.amount / PictureInfo.usualPixelsPerUnit, move.amount / 100, move.seconds);
        // The last case moves along y and starts over from its place; alpha is 0 at both ends,
        // which hides the jump back. With 4 seconds it is fully visible from 1 to 2.2.
        return move.kind switch
        {
            RoomSource.MoveKind.Swing => [track(part, "rotation", wave(0, move.amount, round))],
            RoomSource.MoveKind.Spin => [track(part, "rotation", $"0: 0; {text(round)}: {text(-move.amount)} Linear")],
            RoomSource.MoveKind.Bob => [track(part, "position.y", wave(place.Y, way, round))],
            RoomSource.MoveKind.Drift => [track(part, "position.x", wave(place.X, way, round))],
            RoomSource.MoveKind.Pulse => [track(part, "scale", wave(1, share, round))],
            RoomSource.MoveKind.Flicker =>
                [track(part, "scale.y", string.Join("; ",
                    _flickers.Select((height, at) => $"{text(round * at / (_flickers.Length - 1))}: {text(1 + height * share)}")))],
            _ =>
            [
                track(part, "position.y", $"0: {text(place.Y)}; {text(round)}: {text(place.Y + way)} Linear"),
                track(part, "alpha", $"0: 0; {text(round * 0.25f)}: 1; {text(round * 0.55f)}: 1; {text(round)}: 0"),
            ],
        };
    }

    /// <summary>
    /// Starts and ends in the middle, so that rounds join smoothly: with 0, 10 and 4 the keys are 0
    /// at 0, 10 at 1, -10 at 3 and 0 at 4 seconds.
    /// </summary>
    private static string wave(float middle, float amount, float round) =>
        $"0: {text(middle)}; {text(round / 4)}: {text(middle + amount)} OutSine; {text(round * 3 / 4)}: {text(middle - amount)}; {text(round)}: {text(middle)} InSine";

    private static XElement state(string name, params object[] content) => new("state", with("name", name), content);

    /// <summary>
    /// LINQ to XML skips nulls and unfolds arrays, so the tracks of a part can be passed as one
    /// array beside an attribute.
    /// </summary>
    private static XElement clip(params object?[] content) => new("clip", content);

    private static XElement to(string state, string when) => new("to", with("state", state), with("when", when));

    private static XElement track(string? part, string field, string keys) =>
        new("track", with("of", part), with("field", field), with("keys", keys));
}
