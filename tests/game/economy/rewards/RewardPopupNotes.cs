using System.Reflection;
using Velmora.Game.Economy.Rewards;

namespace Velmora.Tests.Game.Economy.Rewards;

/// <summary>Stands in for the reward popup: writes down what it is told, and is claimed when the test says so.</summary>
public class RewardPopupNotes : DispatchProxy
{
    private Action? _onClaimed;

    public List<string> calls { get; } = [];

    public IUniversalRewardPopupController controller => (IUniversalRewardPopupController)this;

    public static RewardPopupNotes create() => (RewardPopupNotes)Create<IUniversalRewardPopupController, RewardPopupNotes>();

    public void claim() => _onClaimed?.Invoke();

    protected override object? Invoke(MethodInfo? targetMethod, object?[]? args)
    {
        if (targetMethod!.Name == "add_onRewardClaimed")
            _onClaimed += (Action)args![0]!;
        else if (targetMethod.Name == "remove_onRewardClaimed")
            _onClaimed -= (Action)args![0]!;
        else
            calls.Add(args is [Delegate] ? targetMethod.Name : $"{targetMethod.Name} {args!.FirstOrDefault()}");
        return targetMethod.ReturnType == typeof(void) ? null : this;
    }
}
