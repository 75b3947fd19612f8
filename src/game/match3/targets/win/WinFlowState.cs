namespace Velmora.Game.Match3.Targets.Win;

/// <summary>The steps of the win sequence. Bonuses go off kind by kind, over and over, until none is left.</summary>
public enum WinFlowState
{
    ReadyToStart = 1,
    DelayToStart = 2,
    DisableGenerators = 3,
    MakeFlowerBoxesAndSurpriseBoxesImmuneToDamage = 4,
    DestroyAddMoves = 5,
    FreeBonusesFromModificators = 6,
    CreateBonuses = 7,
    DestroyGliders = 8,
    DestroyBombs = 9,
    DestroyRocketsH = 10,
    DestroyRocketsV = 11,
    DestroyRainbows = 12,
    WaitAllEntitiesFall = 13,
    WaitAllCurrenciesHitTarget = 14,
    EnsureAutomatchesCompleted = 15,
    WinflowEnded = 16,
}
