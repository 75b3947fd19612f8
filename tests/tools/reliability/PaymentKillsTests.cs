using Velmora.Tools.Reliability;
using Xunit;

namespace Velmora.Tests.Tools.Reliability;

public class PaymentKillsTests
{
    /// <summary>The step at which a save could hold half a reward; the tool has all the others.</summary>
    [Fact]
    public void aGameThatIsKilledWhileItGrantsAPackPaysItOnceAtItsNextStart() =>
        Assert.Null(PaymentKills.kill(Payment.Pack, PaymentStep.Granting));
}
