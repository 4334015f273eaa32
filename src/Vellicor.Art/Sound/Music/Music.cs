namespace Vellicor.Art;

/// <summary>All pieces of music. Each has a file of its own.</summary>
static partial class Music
{
    /// <summary>The pieces in the order in which the game plays them.</summary>
    public static MusicPiece[] All => [ForestWalk, EveningCamp, BraveMarch, OldRuins, MerryMarket, StormyRidge];
}
