/*
 * Makes sure there is climb data, asking the server once if there is none, and then runs one flow
 * or plain play-back. It gives up silently when the data is still not available.
 */
using Velmora.Game.Core.Registry;
using Velmora.Game.Events.Flows;
using Velmora.Game.Events.Framework.Moments;
using Velmora.Game.Events.Kitty.Screens;

namespace Velmora.Game.Events.Kitty.Flows;

/// <summary>What a press on the icon leads to: the first flow that is due, or else a look at the climb.</summary>
public sealed class KittyRiseIconFlow(KittyRiseEventContext context) : KittyRiseFlow(context)
{
    [InjectFromServiceLocator] private readonly EventFlowCatalogue _flows = null!;

    protected override async Task run()
    {
        if (!data.available)
            await requestStatus();
        if (!data.available)
            return;
        // The order is the priority. The intro can be due together with a gift or an ending, and
        // comes last so that these win.
        FlowEntry[] entries =
        [
            _flows.entry<KittyRiseRewardCollectionFlowCondition, KittyRiseRewardCollectionFlow>(),
            _flows.entry<KittyRiseCompleteFlowCondition, KittyRiseCompleteFlow>(),
            _flows.entry<KittyRiseExpireFlowCondition, KittyRiseAutoExpireFlow>(),
            _flows.entry<KittyRiseIntroFlowCondition, KittyRiseIntroFlow>(),
        ];
        // Evaluated lazily: checking stops at the first entry that is due, and only that one makes
        // its flow.
        var due = entries.Where(static entry => entry.isDue()).Select(static entry => entry.createFlow()).FirstOrDefault();
        await (due?.executeAsync() ?? screen.showKittyRisePopupWithAnimations());
    }
}
