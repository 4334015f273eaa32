namespace Vellicor.Protocol;

/// <summary>The three stage ladders. Each is an endless row of stages in a region of its own, through which the party fights.</summary>
public enum eStageMode
{
    Forest = 0,
    IceKingdom = 1,
    Hellfire = 2,
}
