namespace Velmora.Engine;

/// <summary>Finds what somebody may have meant by a wrong name.</summary>
public static class Guess
{
    /// <summary>"; did you mean …?", or the whole choice where it is small, or nothing.</summary>
    public static string hint(string wrong, IEnumerable<string> choice)
    {
        var names = choice.Distinct().Where(static x => x.Length > 0).ToList();
        var best = names.Select(name => (name, distance: distance(wrong.ToLowerInvariant(), name.ToLowerInvariant())))
            .Where(x => x.distance <= Math.Max(1, Math.Min(x.name.Length, wrong.Length) / 3))
            .OrderBy(static x => x.distance).Select(static x => x.name).Take(3).ToList();
        if (best.Count == 0 && wrong.Length > 2)
            best = names.FindAll(name => name.Contains(wrong, StringComparison.OrdinalIgnoreCase)).Take(3).ToList();
        if (best.Count > 0)
            return "; did you mean " + string.Join(" or ", best) + "?";
        return names.Count is > 0 and <= 20 ? "; there is " + string.Join(", ", names.Order(StringComparer.Ordinal)) : "";
    }

    /// <summary>"; did you mean …?" for a path among very many: the same file elsewhere, or one that is written much alike.</summary>
    internal static string nearest(string wrong, IEnumerable<string> paths)
    {
        var file = "/" + wrong[(wrong.LastIndexOf('/') + 1)..];
        var all = paths.ToList();
        var moved = all.Find(x => ("/" + x).EndsWith(file, StringComparison.OrdinalIgnoreCase));
        var best = moved ?? all.Where(x => Math.Abs(x.Length - wrong.Length) < 4).Select(x => (x, distance: distance(x, wrong)))
            .Where(static x => x.distance < 4).OrderBy(static x => x.distance).Select(static x => x.x).FirstOrDefault();
        return best == null ? "" : $"; did you mean {best}?";
    }

    private static int distance(string a, string b)
    {
        var row = new int[b.Length + 1];
        for (var j = 0; j <= b.Length; j++)
            row[j] = j;
        for (var i = 1; i <= a.Length; i++)
        {
            var diagonal = row[0];
            row[0] = i;
            for (var j = 1; j <= b.Length; j++)
            {
                var above = row[j];
                row[j] = Math.Min(Math.Min(row[j - 1], above) + 1, diagonal + (a[i - 1] == b[j - 1] ? 0 : 1));
                diagonal = above;
            }
        }
        return row[b.Length];
    }
}
