using Velmora.Game.Ui.Binding;

namespace Velmora.Game.App.Contexts;

/// <summary>Tells the screens which of their icons to show.</summary>
public sealed class FeatureStatusContext : DataContext
{
    public const string NAME = "featureStatus";

    public FeatureStatusContext(IFeatureStatusProvider featureStatusProvider)
    {
        follow(GameFeatures.MESSAGES, "messages");
        follow(GameFeatures.FACEBOOK_ICON, "facebookIcon");
        follow(GameFeatures.CUSTOMIZATION_ICON, "customizationIcon");
        follow(GameFeatures.CLUBS_ICON, "clubsIcon");
        follow(GameFeatures.CLUB_QUESTS, "clubQuest");
        follow(GameFeatures.CLUB_CHALLANGE, "clubChallenge");

        void follow(GameFeatures feature, string value)
        {
            setValue(featureStatusProvider.isFeatureUnlocked(feature), value);
            featureStatusProvider.addListener(feature, status => setValue(status, value));
        }
    }
}
