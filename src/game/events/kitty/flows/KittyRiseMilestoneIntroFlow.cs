using Velmora.Game.Events.Kitty.Screens;

namespace Velmora.Game.Events.Kitty.Flows;

/// <summary>Explains the climb before another flow shows what has happened in it.</summary>
public sealed class KittyRiseMilestoneIntroFlow(KittyRiseEventContext context) : KittyRiseFlow(context)
{
    protected override async Task run()
    {
        await explain();
        save.introShown(data.id);
    }
}
