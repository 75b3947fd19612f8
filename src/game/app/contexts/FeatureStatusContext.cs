/*
 * Mirrors the unlock status of some features into values that screens can bind to. follow() writes
 * the present status and then leaves a listener with the provider, which overwrites the value at
 * each announced change.
 */
using Velmora.Game.Ui.Binding;

namespace Velmora.Game.App.Contexts;

/// <summary>Tells the screens which of their icons to show.</summary>
public sealed class FeatureStatusContext : DataContext
{
    public const string NAME = "featureStatus";

    public FeatureStatusContext(IFeatureStatusProvider featureStatusProvider)
    {
        follow(GameFeatures.MESSAGES, nameof(messages));
        follow(GameFeatures.FACEBOOK_ICON, nameof(facebookIcon));
        follow(GameFeatures.CUSTOMIZATION_ICON, nameof(customizationIcon));
        follow(GameFeatures.CLUBS_ICON, nameof(clubsIcon));
        // These two have no property here, so their names are plain strings.
        follow(GameFeatures.CLUB_QUESTS, "clubQuest");
        follow(GameFeatures.CLUB_CHALLANGE, "clubChallenge");

        void follow(GameFeatures feature, string value)
        {
            // Needed because addListener() only registers and doesn't report the present status;
            // without this line the value would wait for the first change.
            setValue(featureStatusProvider.isFeatureUnlocked(feature), value);
            featureStatusProvider.addListener(feature, status => setValue(status, value));
        }
    }

    public bool messages
    {
        get => getValue<bool>();
        set => setValue(value);
    }

    public bool facebookIcon
    {
        get => getValue<bool>();
        set => setValue(value);
    }

    public bool customizationIcon
    {
        get => getValue<bool>();
        set => setValue(value);
    }

    public bool clubsIcon
    {
        get => getValue<bool>();
        set => setValue(value);
    }
}
