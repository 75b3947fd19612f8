using Velmora.Game.Content.Localization;

namespace Velmora.Game.Level.Tutorial.Prelevel;

/// <summary>What is said about the booster that a level brings as a gift.</summary>
public sealed class PrelevelTutorialContext : LocalizedContext
{
    public const string NAME = "prelevelTutorial";

    public PrelevelTutorialContext(ILocalizationManager localizationManager) : base(localizationManager) => enabled = false;

    public bool enabled { get => getValue<bool>(); set => setValue(value); }

    public string description { get => getValue<string>() ?? ""; set => setValue(value); }
}
