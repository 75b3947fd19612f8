using System.Net;
using Velmora.Engine;
using Velmora.Game.Core.Device;
using Velmora.Game.Net.Screens;
using Velmora.Game.Net.Transport;
using Velmora.Game.Tracking.Attribution;
using Velmora.Game.Tracking.Triggers;
using Xunit;

namespace Velmora.Tests.Game.Tracking;

public sealed class AttributionTests
{
    [Theory]
    [InlineData("http://ads.example", 1)]
    [InlineData("", 0)]
    public void theCampaignIsAskedForWithTheTokenAndReportedOnceOverAllStarts(string address, int times)
    {
        using var world = new World();
        var (service, reported) = (new Service(), new List<object?>());
        (EnvironmentLinks.addresses.ATTRIBUTION_URL, Web.handler) = (address, service);
        for (var start = 0; start < 2; start++)
        {
            var point = new AppleSearchAdsAttributionTriggerPoint(new AttributionDataReceiver(new Device()));
            point.onComplete += reported.Add;
            point.requestData();
            for (var frame = 0; frame < 300 && service.asked.Count < (start + 1) * times; frame++)
                pass(world);
            for (var frame = 0; frame < 20; frame++)
                pass(world);
        }
        Assert.Equal(Enumerable.Repeat("http://ads.example/api/v1/ token", 2 * times), service.asked);
        Assert.Equal(Enumerable.Repeat(77, times), reported.Select(static data => ((AttributionEventData)data!).campaignId));
    }

    private static void pass(World world)
    {
        world.frame();
        Thread.Sleep(2);
    }

    private sealed class Device : IAttributionTokenGetter
    {
        public void getAttrubutionToken(Action<string> getToken, Action<string> getTokenError) => getToken("token");
    }

    private sealed class Service : HttpMessageHandler
    {
        public readonly List<string> asked = [];

        protected override HttpResponseMessage Send(HttpRequestMessage request, CancellationToken cancellationToken)
        {
            asked.Add($"{request.RequestUri} {new StreamReader(request.Content!.ReadAsStream()).ReadToEnd()}");
            return new HttpResponseMessage(HttpStatusCode.OK) { Content = new StringContent("""{"campaignId":77,"attribution":true}""") };
        }

        protected override Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancellationToken) =>
            Task.FromResult(Send(request, cancellationToken));
    }
}
