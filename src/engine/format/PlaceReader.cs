/*
 * Applies the placing attributes of a file to a Transform. tryApply chooses by the attribute's
 * name, reads the numbers through Numbers and writes at once, so the order in the file matters: a
 * rect sets anchors, pivot and shift anew and overrides a pivot given before it. Attributes that
 * only a rect has pass through toRect first. Text that doesn't fit throws a FormatException, which
 * ObjectBuilder reports with the node.
 */
using System.Numerics;

namespace Velmora.Engine;

/// <summary>Reads the attributes that place an object.</summary>
internal static class PlaceReader
{
    /// <summary>
    /// Anchors are fractions of the parent, with y growing upwards: top is 1, bottom 0. Where min
    /// and max agree on an axis, the element hangs at a point; where they differ, it stretches
    /// along that axis.
    /// </summary>
    private static readonly Dictionary<string, (Vector2 min, Vector2 max)> _anchors = new()
    {
        ["center"] = at(0.5f, 0.5f), ["top"] = at(0.5f, 1), ["bottom"] = at(0.5f, 0), ["left"] = at(0, 0.5f), ["right"] = at(1, 0.5f),
        ["top-left"] = at(0, 1), ["top-right"] = at(1, 1), ["bottom-left"] = at(0, 0), ["bottom-right"] = at(1, 0),
        ["stretch"] = (Vector2.Zero, Vector2.One),
        ["stretch-top"] = (new(0, 1), Vector2.One), ["stretch-middle"] = (new(0, 0.5f), new(1, 0.5f)),
        ["stretch-bottom"] = (Vector2.Zero, new(1, 0)),
        ["stretch-left"] = (Vector2.Zero, new(0, 1)), ["stretch-center"] = (new(0.5f, 0), new(0.5f, 1)),
        ["stretch-right"] = (new(1, 0), Vector2.One),
    };

    /// <summary>Whether the attribute places the object; if so, it has been applied.</summary>
    internal static bool tryApply(Transform transform, string attribute, string value)
    {
        switch (attribute)
        {
            case "rect": applyRect(transform, value); return true;
            // Two numbers leave the depth as it was.
            case "position": transform.localPosition = point(value, transform.localPosition.Z); return true;
            case "rotation":
                // A single number turns the object about z, as is usual in 2D.
                transform.localRotation = Numbers.readAll(value) is [var angle] ? new Vector3(0, 0, angle) : point(value, 0);
                return true;
            // A single number scales all three axes; two leave z at 1.
            case "scale": transform.localScale = Numbers.readAll(value) is [var all] ? new Vector3(all) : point(value, 1); return true;
            case "pivot": applyPivot(transform, pair(value)); return true;
            case "anchorMin": toRect(transform).anchorMin = pair(value); return true;
            case "anchorMax": toRect(transform).anchorMax = pair(value); return true;
            case "anchoredPosition": toRect(transform).anchoredPosition = pair(value); return true;
            case "sizeDelta": toRect(transform).sizeDelta = pair(value); return true;
            default: return false;
        }
    }

    /// <summary>Whether a rect says where, but not how large.</summary>
    internal static bool leavesSizeOpen(string rect) => !rect.StartsWith("stretch", StringComparison.Ordinal) && !rect.Contains('x');

    /// <summary>
    /// ObjectBuilder offers these names in its hints, so the list has to keep step with the cases
    /// of tryApply.
    /// </summary>
    internal static IEnumerable<string> attributes =>
        ["rect", "position", "rotation", "scale", "pivot", "anchorMin", "anchorMax", "anchoredPosition", "sizeDelta"];

    /// <summary>
    /// Reads a place, then an optional size and shift: "top 300x80 0,-36" puts anchors and pivot at
    /// (0.5, 1), sizeDelta at (300, 80) and anchoredPosition at (0, -36).
    /// </summary>
    private static void applyRect(Transform transform, string text)
    {
        var parts = text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        if (parts.Length == 0 || !_anchors.TryGetValue(parts[0], out var anchors))
            throw new FormatException(
                $"\"{text}\" should begin with a place in the parent{Guess.hint(parts.FirstOrDefault() ?? "", _anchors.Keys)}");
        // Must be worked out before the anchors change. An element that already hangs at a point
        // and gets a rect without a size, such as "top 0,-36", keeps its sizeDelta; the others
        // start from zero.
        var isSized = transform.isRect && transform.anchorMin == transform.anchorMax && leavesSizeOpen(text);
        toRect(transform);
        transform.anchorMin = anchors.min;
        transform.anchorMax = anchors.max;
        // An element is held where it hangs: the top of a title stays when the title grows.
        transform.pivot = (anchors.min + anchors.max) / 2;
        transform.anchoredPosition = Vector2.Zero;
        if (!isSized)
            transform.sizeDelta = Vector2.Zero;
        // Only the bare stretch takes margins: "stretch 10" leaves 10 free on each side, and
        // without numbers the parent is filled.
        if (parts[0] == "stretch")
        {
            applyMargins(transform, string.Join(' ', parts[1..]));
            return;
        }
        // Size and shift may stand in either order, but neither may contain a blank, since the
        // text was split there. In "stretch-top 20x80" the width becomes -40, which leaves 20 free
        // on both sides, while the height stays 80.
        foreach (var part in parts[1..])
        {
            if (part.Split('x') is [var width, var height])
                transform.sizeDelta = new Vector2(side(0, Numbers.read(width)), side(1, Numbers.read(height)));
            else if (part.Split(',') is [var x, var y])
                transform.anchoredPosition = new Vector2(Numbers.read(x), Numbers.read(y));
            else
                throw new FormatException($"\"{part}\" should be a size such as 300x80 or a shift such as 0,-36");
        }

        // Where it is stretched, the number is the margin on both sides.
        float side(int axis, float number) => anchors.min[axis] == anchors.max[axis] ? number : -2 * number;
    }

    private static void applyMargins(Transform transform, string text)
    {
        var margins = Numbers.readAll(text);
        var (left, top, right, bottom) = margins switch
        {
            [] => (0f, 0f, 0f, 0f),
            [var all] => (all, all, all, all),
            [var l, var t, var r, var b] => (l, t, r, b),
            _ => throw new FormatException($"\"{text}\" should be one margin or four: left, top, right, bottom"),
        };
        // Offsets count from the anchors towards the right and upwards, so right and top margins
        // turn negative: "10 20 30 40" gives offsetMin (10, 40) and offsetMax (-30, -20).
        transform.offsetMin = new Vector2(left, bottom);
        transform.offsetMax = new Vector2(-right, -top);
    }

    private static void applyPivot(Transform transform, Vector2 pivot)
    {
        toRect(transform);
        // Moves the position along with the pivot, so that the element stays where it is seen.
        // With a sizeDelta of 100 and a pivot going from 0.5 to 0, the position shifts by -50.
        var change = pivot - transform.pivot;
        transform.pivot = pivot;
        transform.anchoredPosition += transform.sizeDelta * change;
    }

    private static Transform toRect(Transform transform)
    {
        transform.isRect = true;
        return transform;
    }

    /// <summary>
    /// The z passed in counts only where the text has two numbers.
    /// </summary>
    private static Vector3 point(string text, float z) => Numbers.readAll(text) switch
    {
        [var x, var y] => new Vector3(x, y, z),
        [var x, var y, var own] => new Vector3(x, y, own),
        _ => throw new FormatException($"\"{text}\" should be two or three numbers"),
    };

    private static Vector2 pair(string text)
    {
        var numbers = Numbers.readAll(text, 2);
        return new Vector2(numbers[0], numbers[1]);
    }

    private static (Vector2, Vector2) at(float x, float y) => (new(x, y), new(x, y));
}
