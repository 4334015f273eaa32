namespace Vellicor.Art;

/// <summary>What hands hold: the origin is the grip, the weapon points up.</summary>
static class WeaponShapes
{
    [Sketches("weapon")]
    public const string Weapons = """
sword
  blade 2.2: -3.4,-5! -3.8,-30! 0,-37! 3.8,-30! 3.4,-5! [blade-28 line1.3: 0,-6 0,-31]
  trim 1: -8,-7! 8,-7! 7,-3.4! -7,-3.4!
  trim 1: e(0,5.4,2.6,2.6)
  brown 0: r(-1.8,-4,3.6,8,1.4)
""";
}
