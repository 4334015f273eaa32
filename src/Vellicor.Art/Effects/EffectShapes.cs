namespace Vellicor.Art;

/// <summary>
/// Outlines of the things that effects show, in the notation of <see cref="ShapeExpression"/>: the points "x,y" along the edge. A "!" behind a point
/// makes a sharp corner; at all other points the edge is smooth.
/// </summary>
static class EffectShapes
{
    public const string
        ArrowShaft = "-12,-1.6! 14,-1.6! 14,1.6! -12,1.6!",
        ArrowHead = "12,-6! 27,0! 12,6! 15,0!",
        ArrowFeathers = "-16,-5! -7,-5! -3,0! -7,5! -16,5! -12,0!",

        LaserBeam = "-28,0! -6,-3.4 16,-4.4 27,0 16,4.4 -6,3.4",

        Rock = "-6.4,-2.4! -2.4,-6.4! 4,-5.6! 7.2,0! 4,5.6! -2.4,6.4! -6.4,3.2!",
        RockWithEdge = "-8,-3! -3,-8! 5,-7! 9,0! 5,7! -3,8! -8,4!",

        Skull = "-7.6,0 -6,-7 0,-9.6 6,-7 7.6,-1 5.6,3! 5.6,7.6! -3.8,7.6! -4.6,4!",
        SkullWithEdge = "-9,0 -7,-8 0,-11 7,-8 9,-1 7,4! 7,9! -5,9! -6,5!",

        HorseTail = "-14,-1 -28,-9! -22,1! -29,4! -16,6",
        HorseBody = "-15,7 -17,-2 -8,-5 4,-4 9,-12 15,-19 19,-24! 21,-19! 29,-11 27,-7! 20,-9 17,0 15,7 6,9 -8,9",
        HorseMane = "17,-22! 9,-20! 10,-16! 3,-14! 5,-10! -2,-8! 2,-3 9,-6 14,-15",
        HorseLeg = "-2.6,-3 2.6,-3 2,5 3.4,14! -1.6,14! -1.6,5",

        HammerHandle = "-2.4,-6! 2.4,-6! 2.4,24! -2.4,24!",
        HammerHead = "-15,-17! 15,-17! 17,-4! -17,-4!",

        Pool = "-29,0 -22,-7 -10,-8 0,-11 12,-8 24,-7 29,1 20,8 8,9 -4,12 -18,8",
        VortexArm = "0,-9! 13,-11 23,0 21,15! 26,1 19,-16 5,-19! -7,-16 -10,-9!",
        Crystal = "-4.6,0! -6,-19! 0,-34! 6,-19! 4.6,0!",
        StandingRock = "-6,2! -5,-13! 0,-24! 5,-11! 7,2!",
        SmallStone = "-2.6,0! 0,-3! 3,-0.6! 1,2.6!";
}
