using Velmora.Engine;

namespace Velmora.Game.Debug;

/// <summary>Whether a tester plays.</summary>
public static class EnviromentSwitcher
{
    private static readonly Shared<bool> _magicUser = new();

    /// <summary>Set by the login from what the server says of the account.</summary>
    public static bool magicUser
    {
        get => _magicUser.value;
        set => _magicUser.value = value;
    }
}
