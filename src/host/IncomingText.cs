using System.Text;

namespace Velmora.Host;

/// <summary>Gathers a message from its parts. Of one that is too long only the end is kept, which tells whose it was.</summary>
public sealed class IncomingText(int maxLength)
{
    private const int KEPT_END = 200;

    private readonly MemoryStream _bytes = new();

    public bool isTooLong { get; private set; }

    public string text => Encoding.UTF8.GetString(_bytes.GetBuffer(), 0, (int)_bytes.Length);

    public string end => text[Math.Max(0, text.Length - KEPT_END)..];

    public void add(ReadOnlySpan<byte> part)
    {
        _bytes.Write(part);
        if (_bytes.Length <= maxLength)
            return;
        isTooLong = true;
        var kept = _bytes.GetBuffer().AsSpan((int)_bytes.Length - KEPT_END, KEPT_END).ToArray();
        _bytes.SetLength(0);
        _bytes.Write(kept);
    }

    public void clear()
    {
        _bytes.SetLength(0);
        isTooLong = false;
    }
}
