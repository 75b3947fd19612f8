using Velmora.Tools.Levels.Composing;
using Xunit;

namespace Velmora.Tests.Tools.Levels;

public class RoadPlanTests
{
    /// <summary>Whoever has played ten levels would else know how the next ten go.</summary>
    [Fact]
    public void noTenLevelsAreMeantToGoLikeTheTenBeforeThem()
    {
        var plan = new RoadPlan();
        var waves = Enumerable.Range(150, 500).Chunk(10)
            .Select(ten => string.Join(' ', ten.Skip(1).Select(id => plan.bandOf(id)?.name ?? "bonus"))).ToList();

        Assert.DoesNotContain(waves.Zip(waves.Skip(1)), static pair => pair.First == pair.Second);
    }
}
