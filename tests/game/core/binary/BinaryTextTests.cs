using Velmora.Game.Core.Binary;
using Xunit;

namespace Velmora.Tests.Game.Core.Binary;

public class BinaryTextTests
{
    [Theory]
    [InlineData("")]
    [InlineData("test object")]
    [InlineData("{\"ключ\":\"Привет, \\u002E 🐦\"}")]
    public void aTextComesBackAsItWas(string text)
    {
        Assert.Equal(text, BinaryText.read(BinaryText.toBytes(text)));
    }

    [Fact]
    public void theStreamIsTheKnownFormatByteForByte()
    {
        var expected = "00" + "01000000" + "FFFFFFFF" + "01000000" + "00000000" + "06" + "01000000" + "02" + "6162" + "0B";
        Assert.Equal(expected, Convert.ToHexString(BinaryText.toBytes("ab")));
    }

    [Fact]
    public void brokenStreamsAreRefusedAsInvalidData()
    {
        var whole = BinaryText.toBytes(string.Concat(Enumerable.Repeat("{\"name\":\"economy\"}", 40)));
        var chance = new Random(7);
        for (var i = 0; i < 3000; i++)
        {
            var bytes = whole[..chance.Next(whole.Length + 1)];
            for (var hits = chance.Next(4); hits > 0 && bytes.Length > 0; hits--)
                bytes[chance.Next(Math.Min(bytes.Length, 40))] = (byte)chance.Next(256);
            try
            {
                Assert.NotNull(BinaryText.read(bytes));
            }
            catch (InvalidDataException)
            {
            }
        }
        Assert.Throws<InvalidDataException>(() => BinaryText.read(whole[..^20]));
    }
}
