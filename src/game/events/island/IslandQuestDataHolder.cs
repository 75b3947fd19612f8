using Velmora.Game.Events.Framework;

namespace Velmora.Game.Events.Island;

/// <summary>Holds the state of the quest, and the one before it, so that the step between them can be shown.</summary>
public sealed class IslandQuestDataHolder() : EventDataHolder<IslandQuestData>(IslandQuestData.Empty), IIslandQuestDataSetter
{
    private IslandQuestData _previousData = IslandQuestData.Empty;

    public IslandQuestData getPreviousData() => _previousData;

    public override void setData(IslandQuestData data)
    {
        if (data == getData())
            return;
        _previousData = getData();
        base.setData(data);
    }

    public void resetPreviousData() => _previousData = IslandQuestData.Empty;
}
