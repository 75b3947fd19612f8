using Velmora.Game.Core.Registry;
using Xunit;

namespace Velmora.Tests.Game.Core.Registry;

public class ServiceLocatorTests
{
    private readonly ServiceLocator _locator = new();

    [Fact]
    public void aServiceIsFoundOnlyUnderTheTypeItWasRegisteredWith()
    {
        var cat = new Cat();
        _locator.registerService<IAnimal>(cat);

        Assert.Same(cat, _locator.getService<IAnimal>());
        Assert.Same(cat, _locator.getService(typeof(IAnimal)));
        var error = Assert.Throws<InvalidOperationException>(() => _locator.getService<Cat>());
        Assert.Equal($"The requested service {typeof(Cat).FullName} is not registered", error.Message);
    }

    [Fact]
    public void aSecondRegistrationIsRefusedAndKeepsTheFirst()
    {
        var first = new Cat();
        var heard = 0;
        _locator.waitService<IAnimal>(_ => heard++);
        _locator.registerService<IAnimal>(first);

        var error = Assert.Throws<InvalidOperationException>(() => _locator.registerService<IAnimal>(new Cat()));

        Assert.Equal($"The registered service {typeof(IAnimal).FullName} is already registered", error.Message);
        Assert.Same(first, _locator.getService<IAnimal>());
        Assert.Equal(1, heard);
    }

    [Fact]
    public void whoeverWaitedHearsOfEveryLaterRegistrationInOrder()
    {
        var heard = new List<string>();
        _locator.waitService<IAnimal>(animal =>
        {
            heard.Add("a " + animal.name);
            Assert.Same(animal, _locator.getService<IAnimal>());
        });
        _locator.waitService<IAnimal>(animal => heard.Add("b " + animal.name));

        _locator.registerService<IAnimal>(new Cat("Tom"));
        _locator.waitService<IAnimal>(animal => heard.Add("late " + animal.name));
        _locator.unregisterService<IAnimal>(new Cat("somebody else"));
        Assert.False(_locator.hasService<IAnimal>());
        _locator.registerService<IAnimal>(new Cat("Kit"));

        Assert.Equal(["a Tom", "b Tom", "late Tom", "a Kit", "b Kit"], heard);
    }

    [Fact]
    public void disposeReachesEveryEntryAndForgetsWaiters()
    {
        var cat = new Cat();
        var heard = 0;
        _locator.registerService<IAnimal>(cat);
        _locator.registerService(cat);
        _locator.registerService<string?>(null);
        _locator.waitService<int[]>(_ => heard++);

        _locator.Dispose();
        _locator.registerService<int[]>([]);

        Assert.Equal(2, cat.disposed);
        Assert.False(_locator.hasService<IAnimal>());
        Assert.Equal(0, heard);
    }

    [Fact]
    public void whatCameLastIsDisposedLastAlsoAfterOthersHaveLeft()
    {
        var (early, late) = (new Cat(), new Cat());
        _locator.registerService("leaves");
        _locator.registerService<IAnimal>(early);
        _locator.unregisterService("leaves");
        _locator.registerService(late);
        late.onDisposed = () => Assert.Equal(1, early.disposed);
        _locator.Dispose();
        Assert.Equal(1, late.disposed);
    }

    private interface IAnimal
    {
        string name { get; }
    }

    private sealed class Cat(string name = "") : IAnimal, IDisposable
    {
        public string name { get; } = name;
        public int disposed;
        public Action? onDisposed;

        public void Dispose()
        {
            disposed++;
            onDisposed?.Invoke();
        }
    }
}
