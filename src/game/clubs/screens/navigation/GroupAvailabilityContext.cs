using Velmora.Game.App.Contexts;
using Velmora.Game.Content.Configs;
using Velmora.Game.Ui.Binding;

namespace Velmora.Game.Clubs.Screens.Navigation;

/// <summary>Whether the player can have a club, and from which level on.</summary>
public sealed class GroupAvailabilityContext : DataContext
{
    public const string NAME = "groupAvailability";

    public GroupAvailabilityContext(IFeatureStatusProvider featureStatusProvider, IConfigProvider configProvider)
    {
        fill();
        featureStatusProvider.addListener(GameFeatures.GROUPS, _ => fill());

        void fill()
        {
            var unlocks = configProvider.getConfig<FeatureUnlockConfig>();
            (status, enabled, level) = (featureStatusProvider.isFeatureUnlocked(GameFeatures.GROUPS), unlocks.groupsStatus, unlocks.groups);
        }
    }

    public bool status { get => getValue<bool>(); set => setValue(value); }

    public bool enabled { get => getValue<bool>(); set => setValue(value); }

    public int level { get => getValue<int>(); set => setValue(value); }
}
