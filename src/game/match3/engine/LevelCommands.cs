using Velmora.Game.Match3.Bonus;
using Velmora.Game.Match3.Boosters;
using Velmora.Game.Match3.Elements;
using Velmora.Game.Match3.Fill;
using Velmora.Game.Match3.Fill.Algorithm;
using Velmora.Game.Match3.Fill.Fall;
using Velmora.Game.Match3.Fill.Reshuffle;
using Velmora.Game.Match3.Matching;
using Velmora.Game.Match3.Matching.Hints;
using Velmora.Game.Match3.Targets.Win;
using static Velmora.Game.Match3.Engine.CommandTypes;

namespace Velmora.Game.Match3.Engine;

/// <summary>The commands of the game. A kind whose element or booster no level has yet is done as soon as it is run.</summary>
public sealed class LevelCommands : ILevelCommands
{
    public void addSetUpCommands(CommandRunner commands)
    {
        commands.createAndInitCommand<SafeParseLevelConfigCommand>(PARSE_CONFIG);
        commands.createAndInitCommand<GenerateGameFieldCommand>(GENERATE_GAME_FIELD);
        commands.createAndInitCommand<FillGameFieldCommand>(FILL_GAME_FIELD);
    }

    public void addFieldCommands(CommandRunner commands)
    {
        commands.createAndInitCommand<SearchMatchesCommand>(SEARCH_MATCHES);
        commands.createAndInitCommand<ShuffleEntitiesCommand>(SHUFFLE_ENTITIES);
        commands.createAndInitCommand<PConvertAndExplodeCommand>(P_CONVERT_AND_EXPLODE);
        commands.createAndInitCommand<PFallDownCommand>(P_FALL_DOWN);
        commands.createAndInitCommand<PAlgorithmDecisionProcessCommand>(P_PROCESS_ALGORITHM);
        commands.createAndInitCommand<PSwitchEntitiesCommand>(P_SWITCH_ENTITIES);
        commands.createAndInitCommand<BonusActivationCommand>(P_BONUS_ACTIVATION);
        commands.createAndInitCommand<PCheckGamefieldStableAndFilledCommand>(P_CHECK_GAMEFIELD_STABLE_AND_FILLED);
        commands.createAndInitCommand<ShowHintsCommand>(SHOW_HINTS_COMMAND);
        commands.createAndInitCommand<AddDebugBonusRandomlyCommand>(ADD_DEBUG_BONUS_RANDOMLY);
        commands.createAndInitCommand<AddDebugBonusAtPositionCommand>(ADD_DEBUG_BONUS_ON_POSITION);
        commands.createAndInitCommand<ShowPreGameBoostsCommand>(PRE_GAME_BOOSTS);
        commands.createAndInitCommand<ShowEndGameBoostCommand>(END_GAME_BOOSTS);
        commands.createAndInitCommand<WinAnimationCommand>(WIN_ANIMATION_COMMAND);
        commands.createAndInitCommand<EmptyCommand>(P_ADD_WALLPAPER);
        commands.createAndInitCommand<EmptyCommand>(P_ADD_OIL);
        commands.createAndInitCommand<EmptyCommand>(ADD_BOTTLE_BONUSES);
        commands.createAndInitCommand<EmptyCommand>(ADD_BOTTLE_BONUSES_V2);
        commands.createAndInitCommand<EmptyCommand>(CAT_BUSH_DESTROY);
        commands.createAndInitCommand<EmptyCommand>(BIRD_HOUSE_DESTROY);
        commands.createAndInitCommand<UseHammerCommand>(USE_HAMMER);
        commands.createAndInitCommand<UseGloveCommand>(USE_GLOVE);
        commands.createAndInitCommand<DiceCommand>(USE_DICE);
        commands.createAndInitCommand<TrainCommand>(USE_TRAIN);
        commands.createAndInitCommand<FireworkCommand>(USE_FIREWORK);
        commands.createAndInitCommand<PieDestroyCommand>(PIE_DESTROY);
        commands.createAndInitCommand<BombPieDestroyCommand>(BOMB_PIE_DESTROY);
    }
}
