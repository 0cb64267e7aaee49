/*
 * Turns grid coordinates and a salt into repeatable pseudo-random numbers: Roll hashes one point,
 * and Cloud blends the Rolls of the four surrounding points into smooth noise.
 */
namespace Vantrel.Desktop.Drawing;

/// <summary>Deterministic noise: a hash of grid coordinates.</summary>
internal static class Scatter
{
    /// <summary>0 to 1.</summary>
    public static float Roll(int x, int z, int salt)
    {
        uint mixed = unchecked((uint)(x * 374761393 + z * 668265263 + salt * 974634777));
        mixed = unchecked((mixed ^ mixed >> 13) * 1274126177);
        // A float holds 24 bits exactly, so both 0 and 1 can come out.
        return ((mixed ^ mixed >> 16) & 0xFFFFFF) / (float)0xFFFFFF;
    }

    /// <summary>Value noise from 0 to 1.</summary>
    public static float Cloud(float x, float z, int salt)
    {
        // Floor, unlike a cast, also rounds down below zero: -0.3 falls in column -1 with a share
        // of 0.7.
        int column = (int)MathF.Floor(x), row = (int)MathF.Floor(z);
        float right = Smooth(x - column), forward = Smooth(z - row);
        return float.Lerp(
            float.Lerp(Roll(column, row, salt), Roll(column + 1, row, salt), right),
            float.Lerp(Roll(column, row + 1, salt), Roll(column + 1, row + 1, salt), right), forward);
    }

    private static float Smooth(float share) => share * share * (3 - 2 * share);
}
