namespace Vellicor.Game;

/// <summary>What opens over the map.</summary>
public enum eWorldMapMenu
{
    Storage = 0,
}
