namespace Vellicor.Game;

/// <summary>The bundles by their index in the manifest.</summary>
public enum ABType
{
    RaidBG = 0,
}
