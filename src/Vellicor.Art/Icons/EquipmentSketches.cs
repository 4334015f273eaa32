namespace Vellicor.Art;

/// <summary>
/// Sketches of equipment, around the middle of a box of 64 units. Colour variables: metal, cloth, lining, leather, wood, trim and gem, which depend on the
/// item's quality; and body, the main material, which the item's row in <see cref="ItemIcons"/> sets. Conditions: good (quality B and better), fine (quality A
/// and better), best (quality S and better); mage, hunter, warrior, tank (the kind of hero for whom a piece of jewellery is made, which decides its ornaments).
/// </summary>
static partial class EquipmentSketches
{
    [Sketches("item")]
    public const string WeaponsAndJewellery = """
gem
  gem 1: 0,-5! 4.4,0! 0,5! -4.4,0! [light alpha0.8 line1: -1,-3 -2,0]
sword
  if !best {
    at(-19,20 rot 42 scale 2.2,1.5) {
      use weapon/sword main=metal
    }
  }
  if best {
    at(-17,17 rot 42 scale 1.56,1.04) {
      use weapon/greatsword main=metal
    }
  }
  if good {
    at(-14,14.5 rot 42) {
      use item/gem
    }
  }
dagger
  at(-16,16 rot 42 scale 2.5,2.1) {
    use weapon/dagger main=metal
  }
  if fine {
    at(-12,12 rot 42 scale .9) {
      use item/gem
    }
  }
bow
  at(4,2 rot 38 scale 1.18) {
    use weapon/bow main=wood
    if fine {
      trim 1: 4,-14! 14,-20! 6,-5!
      trim 1: 4,14! 14,20! 6,5!
    }
    if best {
      at(6,0 scale .8) {
        use item/gem
      }
    }
  }
staff
  at(-7,8 rot 40 scale 1.25,.88) {
    if !good {
      use weapon/crook main=lime
    }
    if good {
      if !fine {
        use weapon/staff main=gem
      }
    }
    if fine {
      if !best {
        use weapon/sunstaff main=gem
      }
    }
    if best {
      use weapon/crystal main=gem
    }
  }
necklace
  trim .8: band3.6(-19,-25 -18,-4 0,8 18,-4 19,-25)
  each x y in -17 -4 -9 4 9 4 17 -4 {
    metal 1: e(x,y,3.6,3.6)
  }
  if mage {
    trim 2.4: 0,0! 10,12! 0,28! -10,12!
    gem 1.8 .9: 0,5! 6,12.4! 0,23! -6,12.4! [light alpha0.8 line1.6: -2,10 -3,13] *glow3
  }
  if hunter {
    trim 2.4: -10,8! 0,2! 10,8! 8,19! 0,27! -8,19!
    gem 1.8 .9: -6,10! 0,6.4! 6,10! 5,17! 0,22! -5,17! [light alpha0.8 line1.6: -3,10 -3,16] *glow3
  }
  if warrior {
    trim 2.4: -12,6! 12,6! 9,16! 0,28! -9,16!
    gem 1.8 .9: e(0,13,5.4,6) [light alpha0.8: e(-2,11,1.6,2)] *glow3
  }
trinket
  trim .6: band3(e(0,-20,5,5))
  if mage {
    trim 4.5: 0,-16! 6,-4 22,4! 6,12 0,26! -6,12 -22,4! -6,-4
    gem 3 .9: e(0,4,8,8) [light alpha0.8: e(-3,1,2,2.6)] *glow3
  }
  if hunter {
    trim 4.5: e(0,4,20,20)
    body-10 3 .9: e(0,4,14,14) [trim+50: 0,-9! 3,1! 13,4! 3,7! 0,17! -3,7! -13,4! -3,1!]
    gem 1: e(0,4,4,4) *glow3
  }
  if warrior {
    trim 4: -18,-12! -6,-15 6,-15 18,-12! 17,8 0,26! -17,8
    body 3 .9: -12,-7! 12,-7! 11,6 0,18! -11,6 [trim line2.4: 0,-8 0,18] [trim line2.4: -13,2 13,2]
    at(0,2) {
      use item/gem
    }
  }
  if tank {
    trim 4: r(-19,-14,38,36,8)
    metal 3 .9: r(-13,-8,26,24,5) [metal-35 line1.4: -13,4 13,4] [metal-35 line1.4: 0,-8 0,16]
    gem 2: e(0,4,6.4,6.4) [light alpha0.8: e(-2,2,1.8,2)] *glow3
  }
ring
  trim 2: band7(e(0,9,14.6,14.6))
  if mage {
    trim 1: -9,-9! 0,-5! 9,-9! 7,-3! 0,0! -7,-3!
    gem 2.4: -10,-17! -5,-24! 5,-24! 10,-17! 0,-5! [gem-35 line1.1: -10,-17 10,-17] [gem-30 line1: -4,-17 0,-6]
      [light alpha0.8: -5,-23! -1,-23! -3,-18! -8,-18!] *glow3
  }
  if hunter {
    trim 1: -10,-9! 0,-5! 10,-9! 7,-2! -7,-2!
    gem 2.4: e(0,-14,10,8) [light alpha0.8: e(-4,-17,3,2)] [ink alpha0.5: e(0,-14,1.8,6.4)] *glow3
  }
  if warrior {
    trim 1.6: -13,-22! 13,-22! 11,-4! -11,-4!
    gem 2: -8,-18! 8,-18! 6,-8! -6,-8! [light alpha0.7 line1.8: -5,-15 5,-15] *glow3
  }
  if tank {
    trim 1.6: 0,-27! 12,-18! 9,-5! -9,-5! -12,-18!
    gem 2: 0,-21! 6.4,-16! 4.6,-9! -4.6,-9! -6.4,-16! [light alpha0.7 line1.6: -3,-16 0,-18] *glow3
  }
""";
}
