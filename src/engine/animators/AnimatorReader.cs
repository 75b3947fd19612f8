/*
 * Builds clips and controllers from asset nodes, checking the attributes and children of a node
 * before using them. A controller's parameters are read before its layers, and a layer's states
 * before its transitions, because conditions and transitions store indices into those lists. A
 * state loads its clip by path or has readClip read one written inside it. Key values stay text
 * here, since their type is known only once an animator has found the property. Bad input ends in
 * an AssetException that carries the node; guard converts the FormatException of the text parsers
 * into one.
 */
using System.Globalization;

namespace Velmora.Engine;

/// <summary>Reads clips and controllers from their descriptions.</summary>
internal static class AnimatorReader
{
    internal static AnimationClip readClip(AssetNode node, string name)
    {
        expect(node, ["length", "loop", "rate"], ["track", "event"]);
        var tracks = new List<ClipTrack>();
        foreach (var child in node.children.Where(static x => x.name == "track"))
        {
            expect(child, ["of", "field", "keys", "ease"], []);
            tracks.Add(new ClipTrack(child, child["of"] ?? "", need(child, "field"), readKeys(child)));
        }
        var calls = node.children.FindAll(static x => x.name == "event");
        // A written length wins. Otherwise it is the latest key or event: keys up to 0.5 and an
        // event at 0.8 give 0.8. The last key of a track is its latest, as readKeys demands rising
        // times, and a clip with neither gets 0.
        var length =
            number(node, "length", tracks.Select(static x => x.keys[^1].time).Concat(calls.Select(timeOf)).DefaultIfEmpty(0).Max());
        // Events past the end are pulled back to it: at 2 in a clip of 1.5 seconds becomes 1.5.
        // The sort is stable, so events at the same time keep their written order.
        var events = calls.Select(child =>
        {
            expect(child, ["at", "call"], []);
            var (method, argument) = guard(child, () => Methods.split(need(child, "call")));
            return new ClipEvent(child, child["at"] == "end" ? length : Math.Min(timeOf(child), length), method, argument);
        }).OrderBy(static x => x.at);
        return new AnimationClip(name, length, flag(node, "loop"), number(node, "rate", 0), tracks.ToArray(), events.ToArray());

        // "end" counts as 0 here because the length is still being worked out from these times.
        static float timeOf(AssetNode child) => child["at"] == "end" ? 0 : number(child, "at", 0);
    }

    internal static AnimatorController readController(AssetNode node, string name)
    {
        expect(node, [], ["trigger", "flag", "number", "layer"]);
        // The order in this list is the index that conditions keep and that Animator uses for its
        // values.
        var parameters = new List<AnimatorParameter>();
        foreach (var child in node.children)
        {
            if (child.name == "trigger")
                parameters.Add(new AnimatorParameter(need(child, "name"), ParameterKind.Trigger, 0));
            else if (child.name == "flag")
                parameters.Add(new AnimatorParameter(need(child, "name"), ParameterKind.Flag, flag(child, "value") ? 1 : 0));
            else if (child.name == "number")
                parameters.Add(new AnimatorParameter(need(child, "name"), ParameterKind.Number, number(child, "value", 0)));
        }
        // Runs after the loop, so a layer may stand above the parameters that it uses. The index
        // counts layers only.
        var layers = node.children.Where(static x => x.name == "layer").Select((x, i) => readLayer(x, i, parameters)).ToArray();
        return layers.Length > 0 ? new AnimatorController(name, parameters.ToArray(), layers)
            : throw new AssetException(node, "an animator needs a <layer> with states");
    }

    private static AnimatorLayer readLayer(AssetNode node, int index, List<AnimatorParameter> parameters)
    {
        expect(node, ["name", "start"], ["state", "any"]);
        var nodes = node.children.FindAll(static x => x.name == "state");
        var states = nodes.ConvertAll(readState).ToArray();
        if (states.Length == 0)
            throw new AssetException(node, "a layer needs a <state>");
        // A second pass, so that a state can lead to one written after it. nodes and states have
        // the same order and share the index.
        for (var i = 0; i < states.Length; i++)
            states[i].transitions = readTransitions(nodes[i], states, states[i].length, parameters);
        // These belong to no single state, so the length is 0, and "end" means at once.
        var fromAny = node.children.Where(static x => x.name == "any").SelectMany(x => readTransitions(x, states, 0, parameters)).ToArray();
        var start = node["start"] is { } name ? stateAt(node, name, states) : 0;
        // Unnamed layers are called "Base", "Layer 1", "Layer 2" by their place.
        return new AnimatorLayer(node["name"] ?? (index == 0 ? "Base" : "Layer " + index), states, start, fromAny);
    }

    private static AnimatorState readState(AssetNode node)
    {
        expect(node, ["name", "clip", "speed"], ["clip", "to"]);
        var name = need(node, "name");
        AnimationClip? clip = null;
        // A path goes before a clip written inside. An empty path counts as none, and with neither
        // the state has no clip.
        if (node["clip"] is { Length: > 0 } path)
            clip = Resources.load<AnimationClip>(path)
                ?? throw new AssetException(node, $"there is no clip {path}{ResourceShelf.shared.value.hint(path)}");
        else if (node.children.Find(static x => x.name == "clip") is { } own)
            clip = readClip(own, name);
        return new AnimatorState(name, clip, number(node, "speed", 1));
    }

    /// <summary>
    /// The length is that of the state being left; it stands in for "end" and for a transition
    /// without any condition.
    /// </summary>
    private static AnimatorTransition[] readTransitions(
        AssetNode node, AnimatorState[] states, float length, List<AnimatorParameter> parameters)
    {
        var ways = new List<AnimatorTransition>();
        foreach (var child in node.children.Where(static x => x.name == "to"))
        {
            expect(child, ["state", "when", "after", "fade"], []);
            // Conditions are joined by " and " and must all hold. Without "when" the list is
            // empty, which Animator.holds takes as true.
            var conditions = child["when"] is { } when
                ? when.Split(" and ").Select(x => guard(child, () => readCondition(x.Trim(), parameters))).ToArray()
                : [];
            // For a state of 1.2 seconds, a bare transition waits 1.2, one with only "when" waits
            // 0, "end" gives 1.2 and "0.3" gives 0.3.
            var after = child["after"] switch
            {
                null => conditions.Length == 0 ? length : 0,
                "end" => length,
                _ => number(child, "after", 0),
            };
            ways.Add(new AnimatorTransition(stateAt(child, need(child, "state"), states), conditions, after, number(child, "fade", 0)));
        }
        return ways.ToArray();
    }

    private static AnimatorCondition readCondition(string text, List<AnimatorParameter> parameters)
    {
        // A leading "!" negates a bare name, so no comparison is looked for then.
        var isNot = text.StartsWith('!');
        var at = isNot ? -1 : text.IndexOfAny(['=', '!', '<', '>']);
        var name = (isNot ? text[1..] : at < 0 ? text : text[..at]).Trim();
        var index = parameters.FindIndex(x => x.name == name);
        if (index < 0)
            throw new FormatException(
                $"there is no trigger, flag or number {name}{Guess.hint(name, parameters.Select(static x => x.name))}");
        var kind = parameters[index].kind;
        // A bare name asks for anything but 0: "open" becomes open != 0, and "!open" becomes open
        // = 0.
        if (at < 0)
            return new AnimatorCondition(index, kind, isNot ? '=' : '!', 0);
        // "!=" takes two characters and the others one, so in "speed != 2" the value starts two
        // after the "!". The words true and false become 1 and 0, as flags are stored.
        var isOther = text[at] == '!';
        var value = text[(at + (isOther ? 2 : 1))..].Trim();
        return new AnimatorCondition(index, kind, text[at], value switch { "true" => 1, "false" => 0, _ => Numbers.read(value) });
    }

    private static ClipKey[] readKeys(AssetNode node)
    {
        // The ease of the track applies to each key that names none of its own.
        var ease = Ease.InOutSine;
        if (node["ease"] is { } named && !Enum.TryParse(named, out ease))
            throw new AssetException(node, $"there is no ease {named}{Guess.hint(named, Enum.GetNames<Ease>())}");
        var keys = new List<ClipKey>();
        foreach (var part in need(node, "keys").Split(';', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries))
        {
            // Only the first colon splits, so the value may contain others.
            var colon = part.IndexOf(':');
            if (colon < 0 || !float.TryParse(part[..colon], NumberStyles.Float, CultureInfo.InvariantCulture, out var time))
                throw new AssetException(node, $"\"{part}\" should be a time, a colon and a value, such as 0.2: 1.5");
            var value = part[(colon + 1)..].Trim();
            var own = ease;
            // The last word is the key's own ease if it names one: "0.2: 1.5 InOutSine" gives the
            // value "1.5". The letter test is needed because Enum.TryParse also accepts digits and
            // would take the 2 from "1 2".
            var blank = value.LastIndexOf(' ');
            if (blank > 0 && char.IsLetter(value[blank + 1]) && Enum.TryParse<Ease>(value[(blank + 1)..], out var chosen))
                (value, own) = (value[..blank].Trim(), chosen);
            // Times must rise strictly, so two keys at the same time are refused too.
            if (keys.Count > 0 && time <= keys[^1].time)
                throw new AssetException(node, $"the key at {part[..colon]} comes after a later one");
            keys.Add(new ClipKey(time, value, own));
        }
        return keys.Count > 0 ? keys.ToArray() : throw new AssetException(node, "a track needs at least one key");
    }

    /// <summary>
    /// Gives the index that transitions and layers store. Of several states with the same name, the
    /// first is found.
    /// </summary>
    private static int stateAt(AssetNode node, string name, AnimatorState[] states)
    {
        var at = Array.FindIndex(states, x => x.name == name);
        return at >= 0
            ? at
            : throw new AssetException(node, $"there is no state {name}{Guess.hint(name, states.Select(static x => x.name))}");
    }

    /// <summary>
    /// Refuses unknown names, so that a misspelled attribute fails with a hint and isn't silently
    /// replaced by its default.
    /// </summary>
    private static void expect(AssetNode node, string[] attributes, string[] children)
    {
        foreach (var (name, _) in node.attributes)
            if (!attributes.Contains(name))
                throw new AssetException(node, $"<{node.name}> has no {name}{Guess.hint(name, attributes)}");
        foreach (var child in node.children)
            if (!children.Contains(child.name))
                throw new AssetException(child, $"<{child.name}> can't stand in <{node.name}>{Guess.hint(child.name, children)}");
    }

    private static string need(AssetNode node, string attribute) =>
        node[attribute] ?? throw new AssetException(node, $"<{node.name}> needs {attribute}=\"…\"");

    /// <summary>
    /// The default is only for a missing attribute; text that can't be read throws.
    /// </summary>
    private static float number(AssetNode node, string attribute, float otherwise) =>
        node[attribute] is { } text ? guard(node, () => Numbers.read(text)) : otherwise;

    /// <summary>
    /// A missing attribute means false, while anything that bool.TryParse refuses throws.
    /// </summary>
    private static bool flag(AssetNode node, string attribute) =>
        node[attribute] is { } text && (bool.TryParse(text, out var value)
            ? value
            : throw new AssetException(node, $"{attribute}: \"{text}\" should be true or false"));

    /// <summary>
    /// Adds the node to errors from parsers that see only text. Exceptions other than
    /// FormatException pass through unchanged.
    /// </summary>
    private static T guard<T>(AssetNode node, Func<T> read)
    {
        try
        {
            return read();
        }
        catch (FormatException e)
        {
            throw new AssetException(node, e.Message);
        }
    }
}
