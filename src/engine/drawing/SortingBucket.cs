namespace Velmora.Engine;

/// <summary>The members of one sorting group, or of the whole world, in their order.</summary>
internal sealed class SortingBucket
{
    private ulong[] _keys = new ulong[64];
    private int[] _members = new int[64];
    private int _count;
    private bool _isSorted;

    internal ReadOnlySpan<int> members => _members.AsSpan(0, _count);

    internal void clear()
    {
        _count = 0;
        _isSorted = true;
    }

    /// <summary>Takes a member; those with the same layer and order stay as they came.</summary>
    internal void add(SortingLayer layer, int order, int member)
    {
        if (_count == _keys.Length)
        {
            Array.Resize(ref _keys, _count * 2);
            Array.Resize(ref _members, _count * 2);
        }
        var key = (ulong)layer << 56 | (ulong)(uint)(Math.Clamp(order, -(1 << 27), (1 << 27) - 1) + (1 << 27)) << 28 | (uint)_count;
        _isSorted &= _count == 0 || _keys[_count - 1] < key;
        _keys[_count] = key;
        _members[_count++] = member;
    }

    internal void sort()
    {
        if (_isSorted)
            return;
        Array.Sort(_keys, _members, 0, _count);
        _isSorted = true;
    }
}
