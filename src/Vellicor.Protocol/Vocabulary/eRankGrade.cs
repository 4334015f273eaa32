/*
 * Orders the ranks so that a higher value is better, with Bronze2 below Bronze1.
 */
namespace Vellicor.Protocol;

public enum eRankGrade
{
    Bronze2 = 0,
    Bronze1 = 1,
    Silver2 = 2,
    Silver1 = 3,
    Gold2 = 4,
    Gold1 = 5,
    Platinum = 6,
    Diamond = 7,
    Master = 8,
    Challenger = 9,
}
