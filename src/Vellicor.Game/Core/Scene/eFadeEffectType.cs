namespace Vellicor.Game;

public enum eFadeEffectType
{
    /// <summary>A black cover over the whole screen.</summary>
    Screen = 0,
    /// <summary>A grey cover over the battlefield alone.</summary>
    Mesh = 1,
}
