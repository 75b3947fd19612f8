using System.Numerics;

namespace Velmora.Game.Economy.Rewards.Lists;

/// <summary>An entry that appears with an animation and flies away.</summary>
public sealed class AnimatedRewardItemContext : RewardItemContext
{
    public AnimatedRewardItemContext()
    {
        order = sortingOrder = 0;
        overrideSorting = false;
    }

    public string? trigger { get => getValue<string>(); set => setValue(value); }

    public string? resetTrigger { get => getValue<string>(); set => setValue(value); }

    /// <summary>Its place in the flight.</summary>
    public int order { get => getValue<int>(); set => setValue(value); }

    public int sortingOrder { get => getValue<int>(); set => setValue(value); }

    public bool overrideSorting { get => getValue<bool>(); set => setValue(value); }

    /// <summary>Put in by the view: what flies.</summary>
    public Func<Transform?>? getTransform { get => getValue<Func<Transform?>>(); set => setValue(value); }

    public Vector3 getPosition() => getTransform?.Invoke()?.position ?? Vector3.Zero;
}
