namespace Vellicor.Game;

/// <summary>The kind of a magic scroll.</summary>
public enum eEnchantID
{
    None = 0,
    Splash = 1,
    Frozen = 2,
    Piercing = 3,
}
