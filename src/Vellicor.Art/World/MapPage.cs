namespace Vellicor.Art;

/// <summary>One page, 700 x 602 from its top left corner. Lines are texts of points.</summary>
/// <param name="Buildings">Of neighbours the one behind comes first: its name must not cover the other's mark.</param>
sealed record MapPage(Land Land, string Path, string[] Rivers, MapBuilding[] Buildings, MapSpot[] Spots);
