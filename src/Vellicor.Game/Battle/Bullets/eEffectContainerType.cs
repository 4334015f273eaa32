namespace Vellicor.Game;

/// <summary>The parts of a unit to which effects can be attached.</summary>
public enum eEffectContainerType
{
    Head = 0,
    Body = 1,
}
