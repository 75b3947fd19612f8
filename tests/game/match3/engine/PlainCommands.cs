using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Matching;
using Velmora.Game.Match3.Matching.Hints;
using Velmora.Game.Match3.Model;

namespace Velmora.Tests.Game.Match3.Engine;

/// <summary>
/// The least that lets a level run: matches vanish, pieces drop at once, and new ones come from a list that never matches by
/// itself. What the turn loop does can be seen without the rules of falling and of bonuses.
/// </summary>
public sealed class PlainCommands : ILevelCommands
{
    private static readonly CommandTypes[] _nothingToDo =
    [
        CommandTypes.P_PROCESS_ALGORITHM, CommandTypes.P_ADD_WALLPAPER, CommandTypes.P_ADD_OIL, CommandTypes.END_GAME_BOOSTS,
        CommandTypes.ADD_BOTTLE_BONUSES, CommandTypes.ADD_BOTTLE_BONUSES_V2, CommandTypes.USE_TRAIN, CommandTypes.USE_FIREWORK,
        CommandTypes.PIE_DESTROY, CommandTypes.BOMB_PIE_DESTROY,
    ];

    /// <summary>What a reshuffle answers.</summary>
    public bool canShuffle = true;

    public int shuffles;
    public readonly List<string> log = [];

    public void addSetUpCommands(CommandRunner commands)
    {
        commands.createAndInitCommand<SafeParseLevelConfigCommand>(CommandTypes.PARSE_CONFIG);
        commands.createAndInitCommand<Velmora.Game.Match3.Fill.GenerateGameFieldCommand>(CommandTypes.GENERATE_GAME_FIELD);
        commands.createAndInitCommand<Fill>(CommandTypes.FILL_GAME_FIELD);
    }

    public void addFieldCommands(CommandRunner commands)
    {
        commands.createAndInitCommand<SearchMatchesCommand>(CommandTypes.SEARCH_MATCHES);
        commands.createAndInitCommand<ShowHintsCommand>(CommandTypes.SHOW_HINTS_COMMAND);
        commands.createAndInitCommand<PSwitchEntitiesCommand>(CommandTypes.P_SWITCH_ENTITIES);
        commands.createAndInitCommand<PCheckGamefieldStableAndFilledCommand>(CommandTypes.P_CHECK_GAMEFIELD_STABLE_AND_FILLED);
        commands.createAndInitCommand<Explode>(CommandTypes.P_CONVERT_AND_EXPLODE);
        commands.createAndInitCommand<Fall>(CommandTypes.P_FALL_DOWN);
        commands.createAndInitCommand<ActivateBonus>(CommandTypes.P_BONUS_ACTIVATION);
        commands.createAndInitCommand<Shuffle>(CommandTypes.SHUFFLE_ENTITIES).setOwner(this);
        commands.createAndInitCommand<WinAnimation>(CommandTypes.WIN_ANIMATION_COMMAND);
        foreach (var kind in _nothingToDo)
            commands.createAndInitCommand<EmptyCommand>(kind);
    }

    /// <summary>Colours of a diagonal pattern in which nothing matches.</summary>
    private static int colorFor(GridPosition at) => (at.x + 2 * at.y) % 5 + 1;

    public sealed class Fill : BaseCommand
    {
        protected override void executeExt(object? data, Success success)
        {
            foreach (var cell in controller.levelModel.getAllCells())
                if (cell.entity == null && !cell.isBlockByCellModifier())
                    cell.entity = controller.entityPool.createEntity(cell, EntityTypes.GEM, colorFor(cell.positionInModel));
            controller.levelModel.isFieldCreated = true;
            success(this);
        }
    }

    public sealed class Explode : BaseCommand
    {
        private FieldCombinationSearcher _searcher = null!;
        private CombinationComparer _comparer = null!;

        public override void initialize(ILevelController controller)
        {
            base.initialize(controller);
            _searcher = createAndInitComponent<FieldCombinationSearcher>();
            _comparer = createAndInitComponent<CombinationComparer>();
        }

        protected override void executeExt(object? data, Success success)
        {
            foreach (var match in _comparer.compareAndNormalizeRawCombination(_searcher.findAllRawCombinations()))
            {
                if (match.cells.Exists(cell => cell.getBlockStatus(BlockPurpose.MATCHING)))
                    continue;
                controller.matchesInARow++;
                foreach (var cell in match.cells)
                    cell.tryToDamage(match.color, EntityExplosionTypes.COMBINATION, false);
            }
            foreach (var cell in controller.levelModel.getAllCells())
            {
                if (cell.entity is { isBonusActive: true })
                    cell.tryToDamage(GemColors.NONE, EntityExplosionTypes.BOMB, false);
                if (!cell.getBlockStatus(BlockPurpose.SWITCHING))
                    cell.isSwitched = false;
            }
            controller.levelModel.removeDestroyedEnities();
            controller.levelModel.setCellsReadyForDamage();
            success(null);
        }
    }

    public sealed class Fall : BaseCommand
    {
        private int _made;

        protected override void executeExt(object? data, Success success)
        {
            for (var x = 0; x < controller.levelModel.levelSize.x; x++)
            {
                var column = controller.levelModel.getColumn(x);
                column.Reverse();
                for (var i = 0; i < column.Count; i++)
                {
                    if (column[i].entity != null || column[i].getBlockStatus(BlockPurpose.FALLING))
                        continue;
                    var above = column.Skip(i + 1).FirstOrDefault(cell => cell.entity != null && !cell.getBlockStatus(BlockPurpose.SWITCHING));
                    column[i].entity = above?.entity ?? controller.entityPool.createEntity(column[i], EntityTypes.GEM, _made++ % 5 + 1);
                    if (above != null)
                        above.entity = null;
                }
            }
            success(null);
        }
    }

    public sealed class ActivateBonus : BaseCommand
    {
        protected override void executeExt(object? data, Success success)
        {
            foreach (var cell in (List<Cell>)data!)
                if (cell.hasBonus())
                    cell.entity!.isBonusActive = true;
            success(null);
        }
    }

    public sealed class Shuffle : BaseCommand
    {
        private PlainCommands _owner = null!;

        public void setOwner(PlainCommands owner) => _owner = owner;

        protected override void executeExt(object? data, Success success)
        {
            _owner.shuffles++;
            success(_owner.canShuffle);
        }
    }

    public sealed class WinAnimation : BaseCommand
    {
        protected override void executeExt(object? data, Success success) => success(controller.levelModel.isGameFieldStable());
    }
}
