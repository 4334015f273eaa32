namespace Vellicor.Game;

public enum eFadeType
{
    /// <summary>The black or grey cover over the picture becomes transparent, so that the picture appears.</summary>
    FadeIn = 0,
    /// <summary>The black or grey cover over the picture becomes opaque, so that the picture disappears.</summary>
    FadeOut = 1,
}
