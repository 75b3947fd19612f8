using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Fill.Fall;

/// <summary>
/// What one fall calculation has found: every piece that moves or enters, with its way. Readers walk the entries in the
/// order in which they were added.
/// </summary>
public sealed partial class FallGameFieldVO
{
    private readonly Reused<EntityPositionData> _entries = new();

    /// <summary>The step that is being calculated.</summary>
    public int fallStepIndex;

    /// <summary>The number of the piece that entered last.</summary>
    public int lastAddedNewIndex;

    /// <summary>Pieces that were on the field stand under the name of the cell they left first, new ones under their number.</summary>
    public Dictionary<string, EntityPositionData> entityFallPositionData = [];

    /// <summary>Notes a piece that enters the field at a cell.</summary>
    public void addNewEntity(Entity entity, string entityName, int startColumn, int startRow, bool fromGenerator)
    {
        var data = _entries.take();
        data.begin(entity, (startColumn, startRow), fallStepIndex, isFromRest: true);
        data.isEntityNew = true;
        data.isEntityFromGenerator = fromGenerator;
        data.addFallPath(startColumn, startRow, false);
        entityFallPositionData.Add(entityName, data);
        entity.behaveComponent.setIsLogicFallingFlag(true);
    }

    /// <summary>Notes that the piece of a cell moves to another; a piece that moved before goes on with its own entry.</summary>
    public void addFallEntity(Entity entity, string entityName, int curColumn, int curRow, int fallColumn, int fallRow, bool isPortal, bool isFirstFall)
    {
        var data = fallStepIndex == 0 ? null : findEntryAt((curColumn, curRow));
        if (data == null)
        {
            data = _entries.take();
            data.begin(entity, (curColumn, curRow), fallStepIndex, isFirstFall);
            if (fallStepIndex == 0)
                entityFallPositionData.Add(entityName, data);
            else
                entityFallPositionData[entityName] = data;
        }
        data.addFallPath(fallColumn, fallRow, isPortal);
        data.entity.behaveComponent.setIsLogicFallingFlag(true);
    }

    /// <summary>Goes on to the next step, in which every piece can move again.</summary>
    public void prepareNextFallStep()
    {
        fallStepIndex++;
        foreach (var data in entityFallPositionData.Values)
            data.entity.behaveComponent.setIsLogicFallingFlag(false);
    }

    /// <summary>How many pieces began to move in this step.</summary>
    public int getCurrentFallStepEntitiesCount()
    {
        var count = 0;
        foreach (var data in entityFallPositionData.Values)
            if (data.stepToStartFall == fallStepIndex)
                count++;
        return count;
    }

    public void reassingEntityFallPositionData(Dictionary<string, EntityPositionData> data) => entityFallPositionData = data;

    /// <summary>Empties the plan for another calculation, which will use its entries again.</summary>
    public void clear()
    {
        fallStepIndex = 0;
        lastAddedNewIndex = 0;
        entityFallPositionData.Clear();
        _entries.takeBackAll();
    }

    private EntityPositionData? findEntryAt(GridPosition position)
    {
        foreach (var data in entityFallPositionData.Values)
            if (data.endFallPosition == position)
                return data;
        return null;
    }
}
