namespace Velmora.Game.Content.Packages;

/// <summary>The checksum that zip archives keep of each file in them (CRC-32).</summary>
internal static class Checksum
{
    private const int AT_ONCE = 8;

    private static readonly uint[][] _tables = makeTables();

    /// <summary>The checksum of what was counted so far (0 at first) followed by these bytes.</summary>
    internal static uint add(uint sum, ReadOnlySpan<byte> bytes)
    {
        sum = ~sum;
        // Eight bytes at a time: packages are checked while a player waits for a room.
        for (; bytes.Length >= AT_ONCE; bytes = bytes[AT_ONCE..])
        {
            var low = sum ^ BitConverter.ToUInt32(bytes);
            var high = BitConverter.ToUInt32(bytes[4..]);
            sum = _tables[7][low & 255] ^ _tables[6][low >> 8 & 255] ^ _tables[5][low >> 16 & 255] ^ _tables[4][low >> 24]
                ^ _tables[3][high & 255] ^ _tables[2][high >> 8 & 255] ^ _tables[1][high >> 16 & 255] ^ _tables[0][high >> 24];
        }
        foreach (var value in bytes)
            sum = _tables[0][(sum ^ value) & 255] ^ sum >> 8;
        return ~sum;
    }

    private static uint[][] makeTables()
    {
        const uint polynomial = 0xEDB88320;
        var tables = new uint[AT_ONCE][];
        for (var level = 0; level < AT_ONCE; level++)
        {
            tables[level] = new uint[256];
            for (var i = 0; i < 256; i++)
            {
                var value = level == 0 ? (uint)i : tables[level - 1][i];
                for (var bit = 0; bit < 8; bit++)
                    value = value >> 1 ^ ((value & 1) != 0 ? polynomial : 0);
                tables[level][i] = value;
            }
        }
        return tables;
    }
}
