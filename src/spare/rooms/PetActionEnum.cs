namespace Velmora.Spare.Rooms;

/// <summary>What a pet can do in an episode.</summary>
public enum PetActionEnum
{
    SAID = 0,
    MOVE = 1,
    BUILD_ITEM = 2,
}
