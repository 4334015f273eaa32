namespace Vellicor.Art;

/// <summary>What is at a spot of the map. The values are the characters that stand for it in the game's map files.</summary>
enum MapSpotKind
{
    /// <summary>One of the three boxes from which a worker fetches goods, or the shed in which he lives.</summary>
    ProductionObject = '2',
    Dungeon = '3',
    /// <summary>The spot at which a worker or a merchant stands.</summary>
    Worker = '4',
}

/// <summary>A spot of the map that the game must know.</summary>
/// <param name="X">Distance from the left edge of its page.</param>
/// <param name="Y">Distance from the top of its page.</param>
/// <param name="HasSideRoad">Whether a side road leads from the spot to the main road.</param>
readonly record struct MapSpot(MapSpotKind Kind, float X, float Y, string Name, bool HasSideRoad = false);
