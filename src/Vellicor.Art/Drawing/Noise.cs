namespace Vellicor.Art;

/// <summary>Value noise: random values at the corners of a grid, with smooth transitions between them.</summary>
static class Noise
{
    /// <summary>The value at (x, y), from 0 to 1.</summary>
    /// <param name="cellSize">Width and height of the grid's cells, in units of x and y.</param>
    public static float GetHeight(float x, float y, float cellSize, int seed)
    {
        float column = MathF.Floor(x / cellSize);
        float row = MathF.Floor(y / cellSize);
        float ratioX = Interpolation.Smoothstep(x / cellSize - column);
        float ratioY = Interpolation.Smoothstep(y / cellSize - row);
        float top = Interpolation.Lerp(GetValueAtCorner(column, row, seed), GetValueAtCorner(column + 1f, row, seed), ratioX);
        float bottom = Interpolation.Lerp(GetValueAtCorner(column, row + 1f, seed), GetValueAtCorner(column + 1f, row + 1f, seed), ratioX);
        return Interpolation.Lerp(top, bottom, ratioY);
    }

    /// <summary>The random value of a corner, from 0 to 1: a hash of its column, its row and the seed.</summary>
    static float GetValueAtCorner(float column, float row, int seed)
    {
        uint hash = (uint)((int)column * 73856093 ^ (int)row * 19349663 ^ seed * 83492791);
        hash = (hash ^ hash >> 13) * 1274126177;
        return ((hash ^ hash >> 16) & 0xFFFF) / 65535f;
    }
}
