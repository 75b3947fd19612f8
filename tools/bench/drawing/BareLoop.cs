/*
 * Copies the quads of a finished DrawList into plain records once, then draws them as often as
 * asked with little work per quad. The constructor makes one batch of each list step of kind
 * Quads, with its shader, blend mode and pieces. draw takes the batches in that order: put turns
 * each piece back into four corners, written to arrays that the batches share, and one native call
 * hands them over before the next batch overwrites them.
 */
using System.Numerics;
using SkiaSharp;
using Velmora.Engine;

namespace Velmora.Bench.Drawing;

/// <summary>
/// Draws the quads that the engine draws, without scene, order, layout or anything else: the least that the picture can cost.
/// </summary>
internal sealed class BareLoop
{
    private readonly record struct Piece(Vector2 center, Vector2 half, float angle, SKRect picture, uint color);

    private sealed record Batch(SKShader? shader, SKBlendMode blend, Piece[] pieces);

    private readonly List<Batch> _batches = [];
    private readonly SKPaint _paint = new();
    /// <summary>
    /// Filled from the start again for each batch, so a batch may have at most 4096 pieces. The
    /// highest corner number, 4096 * 4 - 1 = 16383, fits the ushort of _corners.
    /// </summary>
    private readonly SKPoint[] _places = new SKPoint[4096 * 4];
    private readonly SKPoint[] _points = new SKPoint[4096 * 4];
    private readonly uint[] _colors = new uint[4096 * 4];
    private readonly ushort[] _corners = new ushort[4096 * 6];

    internal BareLoop(DrawList list)
    {
        // Two triangles to a quad, 0 1 2 and 0 2 3, counted from its first corner: quad 1 gets 4 5
        // 6 and 4 6 7.
        for (var i = 0; i < 4096; i++)
            for (var j = 0; j < 6; j++)
                _corners[i * 6 + j] = (ushort)(i * 4 + (j < 3 ? j : j == 3 ? 0 : j - 2));
        for (var i = 0; i < list.steps; i++)
            if (list.stepAt(i, out var quads) is { kind: DrawStepKind.Quads } step)
                _batches.Add(new Batch(step.page?.shader, step.blend == BlendMode.Additive ? SKBlendMode.Plus : SKBlendMode.SrcOver,
                    [.. Enumerable.Range(0, list.quads).Take(quads).Select(quad => toPiece(list, quad * 4))]));
    }

    internal int quads => _batches.Sum(x => x.pieces.Length);

    internal int batches => _batches.Count;

    internal void draw(SKCanvas canvas)
    {
        foreach (var batch in _batches)
        {
            for (var i = 0; i < batch.pieces.Length; i++)
                put(in batch.pieces[i], i * 4);
            var count = batch.pieces.Length * 4;
            _paint.Shader = batch.shader;
            _paint.BlendMode = batch.blend;
            SkiaNative.drawTriangles(canvas, _places.AsSpan(0, count), _points.AsSpan(0, count), _colors.AsSpan(0, count),
                _corners.AsSpan(0, count / 4 * 6), _paint);
        }
    }

    private void put(in Piece piece, int at)
    {
        var (sin, cos) = MathF.SinCos(piece.angle);
        Vector2 right = new Vector2(cos, sin) * piece.half.X, up = new Vector2(-sin, cos) * piece.half.Y;
        set(at, piece.center - right - up, piece.picture.Left, piece.picture.Top, piece.color);
        set(at + 1, piece.center - right + up, piece.picture.Left, piece.picture.Bottom, piece.color);
        set(at + 2, piece.center + right + up, piece.picture.Right, piece.picture.Bottom, piece.color);
        set(at + 3, piece.center + right - up, piece.picture.Right, piece.picture.Top, piece.color);
    }

    private void set(int at, Vector2 place, float u, float v, uint color)
    {
        _places[at] = new SKPoint(place.X, place.Y);
        _points[at] = new SKPoint(u, v);
        _colors[at] = color;
    }

    /// <summary>
    /// Takes a quad apart into what put needs to rebuild it. Corners (0,0), (0,10), (20,10), (20,0)
    /// give centre (10,5), half (10,5) and angle 0. Mirrored left to right, the angle becomes half
    /// a turn and the height -5, so the mirroring survives. The first corner's colour stands for
    /// the whole quad.
    /// </summary>
    private static Piece toPiece(DrawList list, int at)
    {
        Vector2 a = toVector(list.places[at]), b = toVector(list.places[at + 1]), c = toVector(list.places[at + 2]),
            d = toVector(list.places[at + 3]);
        Vector2 right = (d - a) / 2, up = (b - a) / 2;
        var angle = MathF.Atan2(right.Y, right.X);
        // The picture's y grows down, so its height is counted against the turned axis.
        var height = Vector2.Dot(up, new Vector2(-MathF.Sin(angle), MathF.Cos(angle)));
        return new Piece((a + c) / 2, new Vector2(right.Length(), height), angle,
            new SKRect(list.texturePoints[at].X, list.texturePoints[at].Y, list.texturePoints[at + 2].X, list.texturePoints[at + 2].Y),
            list.colors[at]);
    }

    private static Vector2 toVector(SKPoint point) => new(point.X, point.Y);
}
