namespace Vellicor.Protocol;

/// <summary>The three stage ladders.</summary>
public enum eStageMode
{
    Forest = 0,
    IceKingdom = 1,
    Hellfire = 2,
}
