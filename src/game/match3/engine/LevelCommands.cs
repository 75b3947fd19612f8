using Velmora.Game.Match3.Bonus;
using Velmora.Game.Match3.Boosters;
using Velmora.Game.Match3.Elements;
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
using static Velmora.Game.Match3.Engine.CommandTypes;

namespace Velmora.Game.Match3.Engine;

/// <summary>The commands of the game.</summary>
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
        commands.createAndInitCommand<UseHammerCommand>(USE_HAMMER);
        commands.createAndInitCommand<UseGloveCommand>(USE_GLOVE);
        commands.createAndInitCommand<DiceCommand>(USE_DICE);
        commands.createAndInitCommand<PAddWallpaperCommand>(P_ADD_WALLPAPER);
        commands.createAndInitCommand<PAddOilCommand>(P_ADD_OIL);
        commands.createAndInitCommand<AddBottleBonusesCommand>(ADD_BOTTLE_BONUSES);
        commands.createAndInitCommand<AddBottleV2BonusesCommand>(ADD_BOTTLE_BONUSES_V2);
        commands.createAndInitCommand<DestroyCatBushCommand>(CAT_BUSH_DESTROY);
        commands.createAndInitCommand<DestroyBirdHouseCommand>(BIRD_HOUSE_DESTROY);
        commands.createAndInitCommand<TrainCommand>(USE_TRAIN);
        commands.createAndInitCommand<FireworkCommand>(USE_FIREWORK);
        commands.createAndInitCommand<PieDestroyCommand>(PIE_DESTROY);
        commands.createAndInitCommand<BombPieDestroyCommand>(BOMB_PIE_DESTROY);
    }
}
