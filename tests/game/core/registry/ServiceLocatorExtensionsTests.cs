using Velmora.Game.Core.Registry;
using Xunit;

namespace Velmora.Tests.Game.Core.Registry;

public class ServiceLocatorExtensionsTests
{
    private readonly ServiceLocator _locator = new();

    [Fact]
    public void ownAndInheritedProtectedFieldsAreFilledBeforeTheMarkedMethodRuns()
    {
        _locator.registerService("text");
        _locator.registerService<int[]>([7]);

        var child = _locator.createWithInjection<Child>();

        Assert.Equal("Child text 7", child.seen);
        Assert.Null(child.hiddenField);
    }

    [Fact]
    public void aMissingServiceStopsTheInjection()
    {
        _locator.registerService<int[]>([7]);
        var child = new Child();

        var error = Assert.Throws<InvalidOperationException>(() => _locator.injectFields(child));

        Assert.Contains("System.String", error.Message);
        Assert.Null(child.seen);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void severalServicesAreDeliveredTogetherWhateverTheirOrder(bool reversed)
    {
        var delivered = new List<string>();
        _locator.waitServices<byte, short, int, long, float, double, string>(
            (a, b, c, d, e, f, g) => delivered.Add($"{a}{b}{c}{d}{e}{f}{g}"));
        Action[] registrations =
        [
            () => _locator.registerService<byte>(1), () => _locator.registerService<short>(2),
            () => _locator.registerService(3), () => _locator.registerService(4L),
            () => _locator.registerService(5f), () => _locator.registerService(6d),
            () => _locator.registerService("7")
        ];

        foreach (var register in reversed ? registrations.Reverse() : registrations)
        {
            Assert.Empty(delivered);
            register();
        }

        Assert.Equal(["1234567"], delivered);
    }

    [Fact]
    public void aServiceRegisteredAnewIsDeliveredWithTheEarlierOnes()
    {
        var delivered = new List<string>();
        _locator.waitServices<int, string>((number, text) => delivered.Add(number + text));
        _locator.registerService(1);
        _locator.registerService("a");

        Assert.True(_locator.tryToUnregisterService<string>());
        Assert.False(_locator.tryToUnregisterService<string>());
        _locator.registerService("b");

        Assert.Equal(["1a", "1b"], delivered);
    }

    [Fact]
    public async Task anAwaitedServiceArrivesInsideItsRegistration()
    {
        var single = _locator.awaitServiceAsync<int>();
        var several = _locator.waitServicesAsync<int, string, long>();
        Assert.False(single.IsCompleted);

        _locator.registerService(1);
        _locator.registerService(3L);
        Assert.True(single.IsCompletedSuccessfully);
        Assert.False(several.IsCompleted);
        _locator.registerService("2");

        Assert.True(several.IsCompletedSuccessfully);
        Assert.Equal((1, "2", 3L), await several);
        Assert.True(_locator.awaitServiceAsync<string>().IsCompletedSuccessfully);
    }

    private class Parent
    {
        [InjectFromServiceLocator] protected string _text = null!;
        [InjectFromServiceLocator] private readonly string? _hidden = null;

        public string? hiddenField => _hidden;

        [OnFieldsInjected]
        protected virtual void onInitialized() => throw new InvalidOperationException("replaced by the child");
    }

    private sealed class Child : Parent
    {
        [InjectFromServiceLocator] private readonly int[] _numbers = null!;

        public string? seen;

        protected override void onInitialized() => seen = $"Child {_text} {_numbers[0]}";
    }
}
