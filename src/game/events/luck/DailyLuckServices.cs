using Velmora.Game.Core.Registry;
using Velmora.Game.Economy.Payments;

namespace Velmora.Game.Events.Luck;

/// <summary>Puts daily luck together.</summary>
public static class DailyLuckServices
{
    /// <summary>It begins with the login, once rewards can be paid.</summary>
    public static void register(IServiceLocator services)
    {
        if (!services.hasService<IDailyLuckController>())
            services.waitService<IRewardPayer>(
                _ => services.registerService<IDailyLuckController>(services.createWithInjection<DailyLuckController>()));
    }
}
