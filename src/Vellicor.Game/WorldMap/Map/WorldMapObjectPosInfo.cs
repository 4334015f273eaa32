using System.Numerics;

namespace Vellicor.Game;

/// <summary>Where a production object stands.</summary>
/// <param name="mapIndex">Its page.</param>
/// <param name="level">Its number among all of them.</param>
public sealed record WorldMapObjectPosInfo(int mapIndex, int level, Vector3 pos);
