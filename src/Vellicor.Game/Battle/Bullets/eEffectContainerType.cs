namespace Vellicor.Game;

/// <summary>The two places of a unit that effects are attached to.</summary>
public enum eEffectContainerType
{
    Head = 0,
    Body = 1,
}
