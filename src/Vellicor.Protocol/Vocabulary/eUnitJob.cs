/*
 * Numbers the jobs of units from 0, so that Max is their count.
 */
namespace Vellicor.Protocol;

public enum eUnitJob
{
    WarriorTanker = 0,
    Knight = 1,
    WarriorDealer = 2,
    Assassin = 3,
    Buffer = 4,
    Mage = 5,
    Healer = 6,
    DarkMage = 7,
    Range = 8,
    Max = 9,
}
