using System.Text;
using Velmora.Server;

namespace Velmora.Host;

/// <summary>Gathers a message from its parts. Of one that is too long only the end is kept, which tells whose it was.</summary>
public sealed class IncomingText
{
    private const int LARGEST_KEPT = 64 << 10;

    private MemoryStream _bytes = new();

    public bool isTooLong { get; private set; }

    public string text => Encoding.UTF8.GetString(_bytes.GetBuffer(), 0, (int)_bytes.Length);

    public string end => text[Math.Max(0, text.Length - GameServer.LONGEST_END)..];

    public void add(ReadOnlySpan<byte> part, int maxLength)
    {
        _bytes.Write(part);
        if (_bytes.Length <= maxLength && !isTooLong)
            return;
        isTooLong = true;
        var kept = _bytes.GetBuffer().AsSpan(0, (int)_bytes.Length);
        kept = kept[Math.Max(0, kept.Length - GameServer.LONGEST_END)..];
        kept.CopyTo(_bytes.GetBuffer());
        _bytes.SetLength(kept.Length);
    }

    public void clear()
    {
        // One long message must not take its room for as long as the game stays.
        if (_bytes.Capacity > LARGEST_KEPT)
            _bytes = new();
        _bytes.SetLength(0);
        isTooLong = false;
    }
}
