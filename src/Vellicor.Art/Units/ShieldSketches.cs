/*
 * Describes shield shapes as text sketches, each built from back to front: a large outline first,
 * then a smaller face over it, so that the uncovered margin becomes the rim, then bosses or studs.
 * Coordinates are centred on the origin, so a shield can be placed by its middle.
 */
namespace Vellicor.Art;

/// <summary>Sketches of shields, seen from the front, with their middle as the origin. Colour variables: main, trim, emblem.</summary>
static class ShieldSketches
{
    /// <summary>
    /// In "round", a face of 10.8 by 11.8 on an outline of 14 by 15 leaves a rim 3.2 wide. Skull
    /// and wood use fixed colours only, so main, trim and emblem don't affect them; spiked takes
    /// just main.
    /// </summary>
    [Sketches("shield")]
    public const string Shields = """
round
  trim 3: e(0,0,14,15)
  main 2.5 .9: e(0,0,10.8,11.8) [emblem: -12,-3! 12,-3! 12,3! -12,3!]
  trim 1.3: e(0,0,4,4.2)
kite
  trim 4: -12,-16! 0,-20 12,-16! 13,-2 8,12 0,21! -8,12 -13,-2
  main 3 .9: -9,-13! 0,-16.4 9,-13! 10,-2 6,9.6 0,17! -6,9.6 -10,-2 [emblem: -2.2,-20! 2.2,-20! 2.2,20! -2.2,20!]
    [emblem: -12,-7! 12,-7! 12,-2.6! -12,-2.6!]
tower
  trim 4: -12,-20! 0,-23 12,-20! 12,18! 0,22 -12,18!
  main 3 .9: -9,-17! 0,-19.6 9,-17! 9,15.2! 0,18.4 -9,15.2! [emblem: 0,-10! 7,0! 0,10! -7,0!]
  trim .8: e(0,0,3,3)
skull
  iron 4: -13,-15! 0,-19 13,-15! 12,4 0,20! -12,4
  bone 1.6: -7,-6 -4,-12 4,-12 7,-6 5,1 3,6! -3,6! -5,1 [ink: e(-3,-4,2.2,2.6)] [ink: e(3,-4,2.2,2.6)] [ink line.8: -1,3 -1,7] [ink line.8: 1,3 1,7]
wood
  brown 3: e(0,0,13,14) [brown-50 line1: -5,-14 -5,14] [brown-50 line1: 5,-14 5,14]
  iron 1.3: e(0,0,4.4,4.4)
sun
  trim 4: -12,-15! 0,-19 12,-15! 13,0 0,20! -13,0
  main 2 .9: e(0,-1,8,8.4) [emblem: 0,-8! 2,-3! 7,-1! 2,1! 0,6! -2,1! -7,-1! -2,-3!]
leaf
  trim 4: 0,-23! 13,-12 13,6 0,23! -13,6 -13,-12
  main 3 .9: 0,-18! 9.6,-10 9.6,5 0,18! -9.6,5 -9.6,-10 [emblem line1.6: 0,-16 0,16] [emblem line1.2: -8,-2 0,4 8,-2]
    [emblem line1.2: -7,-9 0,-3 7,-9]
spiked
  iron 3: e(0,0,14,15) [main: e(0,0,10,11)] [ink alpha.4 line1: -9,-9 9,9] [ink alpha.4 line1: 9,-9 -9,9]
  each x y in -10 0 10 0 0 -11 0 11 { steel .6: e(x,y,1.9,1.9) }
  steel 1: -4,3! 0,-10! 4,3!
scale
  trim 4: -13,-14! 0,-19 13,-14! 11,6 0,21! -11,6
  main 3 .9: -10,-11! 0,-15.4 10,-11! 8,5 0,17! -8,5
    [main-35 line1.1: -11,-6 -6,-3 -1,-6 4,-3 9,-6] [main-35 line1.1: -10,1 -5,4 0,1 5,4 10,1] [main-35 line1.1: -6,8 -2,11 2,8 6,11]
""";
}
