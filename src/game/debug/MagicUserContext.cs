using Velmora.Game.Core.Constants;
using Velmora.Game.Ui.Binding;

namespace Velmora.Game.Debug;

/// <summary>Whether the first login was a tester's.</summary>
public sealed class MagicUserContext : DataContext
{
    public const string NAME = "magicUser";

    public MagicUserContext() => this["isMagic"] = EnviromentSwitcher.magicUser;
}
