using Velmora.Tools.Levels.Composing;
using Xunit;

namespace Velmora.Tests.Tools.Levels;

public sealed class SurroundingsTests : IDisposable
{
    private const int ID = 200;

    private readonly string _list = Path.GetTempFileName();

    public void Dispose() => File.Delete(_list);

    /// <summary>However different their cells are.</summary>
    [Theory]
    [InlineData(ID - 20, true)]
    [InlineData(ID + 20, true)]
    [InlineData(ID - 21, false)]
    public void anOutlineIsTakenForItsRelativesNearby(int other, bool isTaken)
    {
        var outlines = Outline.readAll("""
            How they are written.

            bridge whole, arch
            .........
            ...---...

            gate whole, arch
            ...
            ...
            .-.
            .-.

            box whole
            ...
            ...
            ...
            """);
        var list = new ComposedList(_list);
        list.set(other, new ComposedList.Entry("bridge", "An idea.", 0, "mark"));

        var surroundings = new Surroundings(ID, list, [], outlines, static _ => null);

        Assert.Equal(isTaken, surroundings.resembles(outlines[1]));
        Assert.False(surroundings.resembles(outlines[2]));
    }
}
