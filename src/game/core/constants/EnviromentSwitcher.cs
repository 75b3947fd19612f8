namespace Velmora.Game.Core.Constants;

/// <summary>Hides its object from all but testers and the environments that it lists.</summary>
public sealed class EnviromentSwitcher : Component
{
    private static readonly Shared<bool> _magicUser = new();

    [Field] public List<Environment> enabledFor = [];

    /// <summary>Whether a tester plays. Set by the login from what the server says of the account.</summary>
    public static bool magicUser
    {
        get => _magicUser.value;
        set => _magicUser.value = value;
    }

    /// <summary>Whether the debug screens may be opened.</summary>
    public static bool areToolsAllowed => magicUser || ApplicationConstants.ENV == Environment.DEV;

    public bool isOpen => magicUser || enabledFor.Contains(ApplicationConstants.ENV);

    protected override void onFirstFrame() => sceneObject.setActive(isOpen);
}
