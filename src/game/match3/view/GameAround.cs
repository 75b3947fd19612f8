using Velmora.Game.App.Session;
using Velmora.Game.Core.Registry;

namespace Velmora.Game.Match3.View;

/// <summary>The game around the field, which a level in a test scene doesn't have, and must not start by asking for it.</summary>
public static class GameAround
{
    public static IServiceLocator? services => World.current.find<GameSession>(true)?.serviceLocator;
}
