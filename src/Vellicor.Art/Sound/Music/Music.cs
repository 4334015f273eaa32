namespace Vellicor.Art;

static partial class Music
{
    /// <summary>In the order in which the game plays them.</summary>
    public static MusicPiece[] All => [ForestWalk, EveningCamp, BraveMarch, OldRuins, MerryMarket, StormyRidge];
}
