/*
 * Grades items from C, the lowest value, up to S; Max equals the number of grades.
 */
namespace Vellicor.Protocol;

public enum eItemQuality
{
    C = 0,
    B = 1,
    A = 2,
    S = 3,
    Max = 4,
}
