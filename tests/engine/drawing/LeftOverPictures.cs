using System.Numerics;
using Velmora.Engine;

namespace Velmora.Tests.Engine.Drawing;

/// <summary>Many pictures of different colours, much larger than they are drawn, of which few stay.</summary>
internal static class LeftOverPictures
{
    /// <summary>The bytes of all pages and the colours of those that stay, before the others have gone and some seconds after.</summary>
    internal static (long full, long left, string[] before, string[] after) watch()
    {
        var shown = Enumerable.Range(0, 60).Select(show).ToArray();
        using (Screenshot.take(100, 100)) { }
        var full = Velmora.Engine.Drawing.current.pageBytes;
        var staying = shown.Where(static (_, i) => i % 9 == 0).ToArray();
        var before = look(staying);
        foreach (var renderer in shown.Except(staying))
            renderer.sprite!.texture!.Dispose();
        for (var i = 0; i < 300; i++)
            using (Screenshot.take(100, 100)) { }
        return (full, Velmora.Engine.Drawing.current.pageBytes, before, look(staying));
    }

    private static SpriteRenderer show(int i)
    {
        var renderer = new SceneObject("" + i).add<SpriteRenderer>();
        renderer.transform.localPosition = new Vector3(i % 10 - 4.5f, i / 10 - 2.5f, 0);
        renderer.sprite = Pictures.plain(0xFF000080 + (uint)i * 0x040301, 200 + i, 260 - i, 300);
        return renderer;
    }

    private static string[] look(SpriteRenderer[] shown)
    {
        using var seen = Screenshot.take(100, 100);
        return [.. shown.Select(x => seen.at(x.transform.position.X, x.transform.position.Y))];
    }
}
