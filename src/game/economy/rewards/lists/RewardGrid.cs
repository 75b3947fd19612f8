using System.Numerics;

namespace Velmora.Game.Economy.Rewards.Lists;

/// <summary>Puts the entries of a reward into as many centred rows as lets them be largest, however many there are.</summary>
public sealed class RewardGrid : Component
{
    private static readonly Vector2 _cell = new(145, 170);

    [Field] private float _largestScale = 1;

    private Transform? _first;
    private int _count;

    protected override void onAfterFrame()
    {
        var count = transform.childCount;
        if (count == 0 || count == _count && transform.child(0) == _first)
            return;
        (_count, _first) = (count, transform.child(0));
        var rows = 1;
        while (scaleOf(rows + 1) > scaleOf(rows))
            rows++;
        var (columns, scale) = (columnsOf(rows), scaleOf(rows));
        for (var i = 0; i < count; i++)
        {
            var (row, column) = Math.DivRem(i, columns);
            var inRow = Math.Min(columns, count - row * columns);
            transform.child(i).localScale = new Vector3(scale, scale, 1);
            transform.child(i).anchoredPosition = new Vector2(column - (inRow - 1) / 2f, (rows - 1) / 2f - row) * _cell * scale;
        }
    }

    private int columnsOf(int rows) => (_count + rows - 1) / rows;

    private float scaleOf(int rows) =>
        Math.Min(_largestScale, Math.Min(transform.rect.width / (columnsOf(rows) * _cell.X), transform.rect.height / (rows * _cell.Y)));
}
