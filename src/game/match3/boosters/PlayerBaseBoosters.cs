using Newtonsoft.Json;
using Velmora.Engine;
using Velmora.Game.Content.Configs;

namespace Velmora.Game.Match3.Boosters;

/// <summary>The player's boosters of one kind: those that were given, and those that were paid for.</summary>
public abstract class PlayerBaseBoosters<T> where T : PlayerBaseBooster, new()
{
    private static readonly Shared<Action<int, int>?> _boosterCountChanged = new();

    private readonly IConfigProvider? _configProvider;
    [JsonProperty("freeBoosters")] private List<T>? _free;
    [JsonProperty("paidBoosters")] private List<T>? _paid;

    protected PlayerBaseBoosters(IConfigProvider? configProvider)
    {
        _configProvider = configProvider;
        if (configProvider == null)
            return;
        _ = _freeBoosters;
        _ = _paidBoosters;
    }

    /// <summary>Raised with a type and how many of it the player owns in all.</summary>
    public static event Action<int, int>? boosterCountChanged
    {
        add => _boosterCountChanged.value += value;
        remove => _boosterCountChanged.value -= value;
    }

    [JsonIgnore]
    public virtual List<T> _freeBoosters
    {
        get
        {
            if (_free != null)
                return _free;
            _free = [];
            init(_free);
            addInitialInventory();
            return _free;
        }
        set => _free = value;
    }

    [JsonIgnore]
    public virtual List<T> _paidBoosters
    {
        get
        {
            if (_paid != null)
                return _paid;
            _paid = [];
            init(_paid);
            return _paid;
        }
        set => _paid = value;
    }

    /// <summary>How many types there are.</summary>
    protected abstract int typeCount { get; }

    /// <summary>Gives both lists a booster of every type that they lack.</summary>
    public virtual void init()
    {
        init(_freeBoosters);
        init(_paidBoosters);
    }

    public virtual List<T> getBoosters(bool isFree) => isFree ? _freeBoosters : _paidBoosters;

    public int getCount(int type, bool needFree) => find(type, needFree)?.count ?? 0;

    public int getOverallCountByType(int type) => getCount(type, true) + getCount(type, false);

    public void setCount(int type, int count) => find(type, true)?.setCount(count);

    public void addBoostersByType(int type, int count, bool asFreeBooster) => find(type, asFreeBooster)?.add(count);

    /// <summary>Listens to the counts of boosters that nobody listens to yet: those of a progress that was just read.</summary>
    public void signOnActions()
    {
        foreach (var booster in _freeBoosters.Concat(_paidBoosters))
            booster.countChanged ??= onCountChanged;
    }

    /// <summary>How many of a type a new player gets.</summary>
    protected abstract int getInitialCount(int type, InitialInventoryConfig inventory, RewardsConfig.RewardItem? reward);

    private T? find(int type, bool isFree) => getBoosters(isFree).Find(booster => booster.type == type);

    private void onCountChanged(int type, int newCount) =>
        _boosterCountChanged.value?.Invoke(type, getOverallCountByType(type));

    private void init(List<T> boosters)
    {
        for (var type = 0; type < typeCount; type++)
            if (!boosters.Exists(booster => booster.type == type))
                boosters.Add(new T { type = type });
    }

    private void addInitialInventory()
    {
        if (_configProvider?.hasConfig(ConfigNames.getConfigNameByClass<InitialInventoryConfig>()) != true)
            return;
        var inventory = _configProvider.getConfig<InitialInventoryConfig>();
        var reward = _configProvider.getConfig<RewardsConfig>().getReward(inventory.rewardId);
        for (var type = 0; type < typeCount; type++)
            addBoostersByType(type, getInitialCount(type, inventory, reward), true);
    }
}
