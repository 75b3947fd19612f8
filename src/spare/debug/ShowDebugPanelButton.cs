using Velmora.Game.Core.Constants;
using Environment = Velmora.Game.Core.Constants.Environment;

namespace Velmora.Spare.Debug;

/// <summary>Hides its object in the builds that leave the team, also from testers.</summary>
public class ShowDebugPanelButton : Component
{
    protected override void onFirstFrame()
    {
        if (ApplicationConstants.ENV is Environment.STAGE or Environment.LIVE)
            sceneObject.setActive(false);
    }
}
