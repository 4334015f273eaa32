/*
 * Numbers the kinds of PvP; the daily ones don't ascend by skill, since Expert is 3 and
 * Intermediate 4.
 */
namespace Vellicor.Protocol;

public enum ePvPType
{
    Normal = 0,
    Season = 1,
    BeginnerDaily = 2,
    ExpertDaily = 3,
    IntermediateDaily = 4,
    TotalServerPvP = 5,
    MasterDaily = 6,
    ProDaily = 7,
    Max = 8,
}
