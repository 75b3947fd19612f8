using System.Buffers;
using System.Text;
using Velmora.Server;

namespace Velmora.Host;

/// <summary>
/// Gathers a message from its parts. Of one that is too long only the end is kept, which tells whose it was. Its room is used again, as
/// anybody may send long ones.
/// </summary>
public sealed class IncomingText : IDisposable
{
    private const int LARGEST_KEPT = 64 << 10;

    private byte[] _bytes = [];
    private int _length;

    public bool isTooLong { get; private set; }

    public string text => Encoding.UTF8.GetString(_bytes, 0, _length);

    /// <summary>Its beginning and its end. A request says there whose it is.</summary>
    public string edges => _length <= 2 * GameServer.LONGEST_ENVELOPE
        ? text
        : Encoding.UTF8.GetString(_bytes, 0, GameServer.LONGEST_ENVELOPE) + Encoding.UTF8.GetString(lastBytes);

    private Span<byte> lastBytes => _bytes.AsSpan(0, _length)[Math.Max(0, _length - GameServer.LONGEST_ENVELOPE)..];

    public void add(ReadOnlySpan<byte> part, int maxLength)
    {
        if (_length + part.Length > _bytes.Length)
            grow(_length + part.Length);
        part.CopyTo(_bytes.AsSpan(_length));
        _length += part.Length;
        if (_length <= maxLength && !isTooLong)
            return;
        isTooLong = true;
        var kept = lastBytes;
        kept.CopyTo(_bytes);
        _length = kept.Length;
    }

    public void clear()
    {
        // One long message must not take its room for as long as the game stays.
        if (_bytes.Length > LARGEST_KEPT)
            Dispose();
        _length = 0;
        isTooLong = false;
    }

    public void Dispose()
    {
        if (_bytes.Length > 0)
            ArrayPool<byte>.Shared.Return(_bytes);
        (_bytes, _length) = ([], 0);
    }

    private void grow(int length)
    {
        var larger = ArrayPool<byte>.Shared.Rent(Math.Max(length, 2 * _bytes.Length));
        var before = _length;
        _bytes.AsSpan(0, before).CopyTo(larger);
        Dispose();
        (_bytes, _length) = (larger, before);
    }
}
