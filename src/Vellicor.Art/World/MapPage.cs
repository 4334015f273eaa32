namespace Vellicor.Art;

/// <summary>One page of a region. Its coordinates begin at its top left corner, and it is 700 units wide and 602 high.</summary>
/// <param name="Road">The points of the main road from the bottom of the page to its top, such as "110,580 114,540".</param>
/// <param name="Rivers">The points of each river.</param>
/// <param name="Buildings">The buildings of the page. If two stand close to each other, the rear one comes first: the game draws their names in this order, and
/// the name of the rear one must not cover the red dot on the front one.</param>
sealed record MapPage(Land Land, string Road, string[] Rivers, MapBuilding[] Buildings, MapSpot[] Spots);
