using Velmora.Game.Match3.Bonus;
using Velmora.Game.Match3.Boosters;
using Velmora.Game.Match3.Elements.BirdHouses;
using Velmora.Game.Match3.Elements.Bottles;
using Velmora.Game.Match3.Elements.CatBushes;
using Velmora.Game.Match3.Elements.Oil;
using Velmora.Game.Match3.Elements.Pies;
using Velmora.Game.Match3.Elements.Wallpaper;
using Velmora.Game.Match3.Fill;
using Velmora.Game.Match3.Fill.Algorithm;
using Velmora.Game.Match3.Fill.Fall;
using Velmora.Game.Match3.Fill.Reshuffle;
using Velmora.Game.Match3.Matching;
using Velmora.Game.Match3.Matching.Hints;
using Velmora.Game.Match3.Targets.Win;
using static Velmora.Game.Match3.Engine.CommandKinds;

namespace Velmora.Game.Match3.Engine;

/// <summary>The commands of the game.</summary>
public sealed class LevelCommands : ILevelCommands
{
    public void addSetUpCommands(CommandRunner commands)
    {
        commands.addCommand(PARSE_CONFIG, new SafeParseLevelConfigCommand());
        commands.addCommand(GENERATE_GAME_FIELD, new GenerateGameFieldCommand());
        commands.addCommand(FILL_GAME_FIELD, new FillGameFieldCommand());
    }

    public void addFieldCommands(CommandRunner commands)
    {
        commands.addCommand(SEARCH_MATCHES, new SearchMatchesCommand());
        commands.addCommand(SHUFFLE_ENTITIES, new ShuffleEntitiesCommand());
        commands.addCommand(P_CONVERT_AND_EXPLODE, new PConvertAndExplodeCommand());
        commands.addCommand(P_FALL_DOWN, new PFallDownCommand());
        commands.addCommand(P_PROCESS_ALGORITHM, new PAlgorithmDecisionProcessCommand());
        commands.addCommand(P_SWITCH_ENTITIES, new PSwitchEntitiesCommand());
        commands.addCommand(P_BONUS_ACTIVATION, new BonusActivationCommand());
        commands.addCommand(P_CHECK_GAMEFIELD_STABLE_AND_FILLED, new PCheckGamefieldStableAndFilledCommand());
        commands.addCommand(SHOW_HINTS_COMMAND, new ShowHintsCommand());
        commands.addCommand(ADD_DEBUG_BONUS_RANDOMLY, new AddDebugBonusRandomlyCommand());
        commands.addCommand(ADD_DEBUG_BONUS_ON_POSITION, new AddDebugBonusAtPositionCommand());
        commands.addCommand(PRE_GAME_BOOSTS, new ShowPreGameBoostsCommand());
        commands.addCommand(END_GAME_BOOSTS, new ShowEndGameBoostCommand());
        commands.addCommand(WIN_ANIMATION_COMMAND, new WinAnimationCommand());
        commands.addCommand(USE_HAMMER, new UseHammerCommand());
        commands.addCommand(USE_GLOVE, new UseGloveCommand());
        commands.addCommand(USE_DICE, new DiceCommand());
        commands.addCommand(P_ADD_WALLPAPER, new PAddWallpaperCommand());
        commands.addCommand(P_ADD_OIL, new PAddOilCommand());
        commands.addCommand(ADD_BOTTLE_BONUSES, new AddBottleBonusesCommand());
        commands.addCommand(ADD_BOTTLE_BONUSES_V2, new AddBottleV2BonusesCommand());
        commands.addCommand(CAT_BUSH_DESTROY, new DestroyCatBushCommand());
        commands.addCommand(BIRD_HOUSE_DESTROY, new DestroyBirdHouseCommand());
        commands.addCommand(USE_TRAIN, new TrainCommand());
        commands.addCommand(USE_FIREWORK, new FireworkCommand());
        commands.addCommand(PIE_DESTROY, new PieDestroyCommand());
        commands.addCommand(BOMB_PIE_DESTROY, new BombPieDestroyCommand());
    }
}
