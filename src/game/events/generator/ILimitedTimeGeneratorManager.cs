namespace Velmora.Game.Events.Generator;

/// <summary>The pack from the store that gives a reward again and again, each time it has cooled down.</summary>
public interface ILimitedTimeGeneratorManager
{
    /// <summary>Raised after each answer of the server, with whether a generator can be bought.</summary>
    event Action<bool> onPurchaseAvailabilityStatusChanged;

    bool isGeneratorUnlocked();

    /// <summary>Whether the player has one.</summary>
    bool isGeneratorAvailable();

    bool isRewardAvailable();

    /// <summary>Gives a tester the pack at that place of the configuration, from 0.</summary>
    void createGenerator(int generatorIndex);

    void buyGenerator(int generatorIndex);

    /// <summary>Pays the reward and shows it.</summary>
    /// <param name="onSuccess">Told the reward's id when it has been paid.</param>
    void claimReward(Action<int>? onSuccess);

    void disableGenerator();
}
