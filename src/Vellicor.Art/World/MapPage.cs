namespace Vellicor.Art;

/// <summary>One page, 700 x 602 from its top left corner. Lines are texts of points.</summary>
sealed record MapPage(Land Land, string Path, string[] Rivers, MapPlace[] Places, MapMark[] Marks);
