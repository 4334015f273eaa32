namespace Vellicor.Game;

/// <summary>The bundles, which are zip files with pictures, by their index in the manifest.</summary>
public enum eBundle
{
    RaidBG = 0,
}
