using System.Numerics;

namespace Vellicor.Game;

/// <summary>The position of a box, of the mine's wagon or of the worker's home in the forest.</summary>
/// <param name="page">The page of the forest, from 0 at the foot.</param>
/// <param name="index">The index of the object in the walk grid's files. It says which eWorldMapObjectType stands there.</param>
/// <param name="pos">The position on the forest's land.</param>
public sealed record ForestObjectPosition(int page, int index, Vector3 pos);
