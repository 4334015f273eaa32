/*
 * Holds, as one text, the drawings of four-legged and winged monsters in a small notation of
 * points, colours, loops and nested placements. Whole animals are put together from shared pieces
 * through "use beast/..." lines: most walking beasts take farlegs, trunk and nearlegs in that
 * order and then place their own head around jaw, so that nearer parts cover farther ones. A used
 * piece reads the variables of its user, so leg only works inside a loop that sets x and turn. The
 * motion numbers enter as terms in rotations and positions, and at zero they leave the resting
 * pose.
 */
namespace Vellicor.Art;

/// <summary>
/// Sketches of the monsters that <see cref="Beast"/> draws. They look to the right and stand on the ground, where y is 0.
/// Colour variables: main, second, wing, mane, horn, beak, flower, eyes. Numbers: sway moves tails and wings, from -1 to 1; step moves legs, from -1
/// to 1; open opens jaws and claws, from 0 to 1; lean is the rotation of the body in degrees.
/// </summary>
static partial class BeastSketches
{
    /// <summary>
    /// A line without indentation names a sketch; indented lines belong to it. Legs swing in
    /// diagonal pairs: with step 1, farlegs turns its legs to -36 and 38 and nearlegs to 28 and
    /// -27, so the far hind leg moves with the near front one. In leg, the knee lies 8.5 from the
    /// hip at y -19, thus at y -10.5 for turn 0, and the shin takes only 0.3 of the turn. Boar and
    /// ox loop once over hoofed to choose hooves instead of paws. With open 1, the jaw turns 20
    /// degrees within a head already tilted by 5.
    /// </summary>
    [Sketches("beast")]
    public const string FourLeggedBeasts = """
dragon
  main 5: -12,-32! -34,-26 -50,-14 -62,-20 -66,-38! -72,-16 -56,0 -36,-3 -10,-6!
  wing 2: -66,-36! -77,-42! -70,-56! -59,-44!
  far { at(4,-44 rot 24-16*sway) { use beast/skinwing } }
  main-20 2.4: 8,-20 20,-20 24,-8 32,-3 31,1! 6,1!
  main 6.5: -26,-18 -22,-38 -6,-50 12,-52 24,-40 25,-18 12,-4 -14,-3 [second: 6,-54! 30,-50! 30,-4! 4,-2! 0,-20] [second-30 line1.3: 2,-38 28,-36]
    [second-30 line1.3: 1,-29 28,-27] [second-30 line1.3: 1,-20 28,-18] [second-30 line1.3: 2,-11 28,-9]
  main 4.5: -28,-14 -22,-28 -8,-28 2,-16 2,-6 10,-4 14,1! -24,1! [ink line1: 5,-3 6,1] [ink line1: 9,-3 10,1]
  each i in 0 1 2 {
    at(-18+i*8,-44-i*6 rot -28+i*10) {
      horn 1: -4,3! 0,-9! 5,3!
    }
  }
  at(10,-48 rot open*10) {
    main 4: -10,2! -8,-16 2,-28! 20,-22! 15,-10 15,4! [second: 8,-30! 24,-26! 20,6! 6,6! 10,-10]
    horn 2.2: -2,-30! -16,-36 -26,-50! -10,-45 6,-37!
    at(14,-18 rot open*20) {
      main-10 2: -8,-4! 8,0 28,-5! 27,2 12,6 -4,4 [crimson: -6,-6! 28,-8! 26,-1! 4,1!]
    }
    main 5.5: -8,-24 -6,-38 6,-46 20,-44 28,-36 42,-33 47,-26 44,-19! 28,-18 12,-17 -2,-16 [main-50 line1.4: 14,-19 28,-20.6 46,-21]
      [ink: e(42,-29,1.4,1.7)] [eye 20,-33 r4.2 yellow]
    each x in 26 33 39 {
      white 0 .9: x-2,-19.5! x,-13.5! x+2,-19.5!
    }
    horn 2.2: 4,-42! -4,-52 -6,-66! 6,-56 14,-45!
    wing 1.4: -6,-28! -18,-28! -9,-21! -16,-16! -4,-17!
  }
  main 2.4: 14,-34 22,-36 30,-28 37,-27 36,-22! 26,-20 17,-26
  at(-8,-42 rot -4-16*sway) { use beast/skinwing }
wyvern
  at(0,-12+sway*2.5) {
    main 4: -8,-24! -26,-22 -40,-10 -54,-14! -62,-22! -60,-8! -66,-2! -54,-3 -38,2 -20,-4 -4,-8!
    far { at(6,-34 rot 30-22*sway) { use beast/skinwing } }
    main 5.5: -14,-14 -10,-30 4,-38 16,-32 18,-16 8,-4 -6,-4 [second: 4,-40! 26,-36! 24,-2! 2,-2! -1,-16] [second-30 line1.2: 1,-26 24,-24]
      [second-30 line1.2: 0,-17 24,-15]
    main 2: -4,-8 6,-8 8,0 14,5! 2,6! -2,2
    main 2: -12,-9 -2,-9 0,1 6,6! -8,7! -10,2
    at(6,-34 rot open*10) {
      main 3: -6,4! -4,-10 4,-18! 18,-14! 14,0!
      at(12,-12 rot open*20) {
        main-10 1.6: -6,-3! 8,0 22,-4! 20,1 8,4 -2,3 [crimson: -4,-6! 24,-6! 20,-1! 4,0!]
      }
      main 4.5: -8,-16 -6,-28 6,-34 18,-31 24,-25 36,-21 38,-15! 24,-12.6 10,-11 -2,-10 [main-50 line1.3: 12,-13 24,-14.6 38,-16]
        [eye 14,-23 r3.8 yellow]
      wing 1.6: -2,-30! -14,-36 -24,-34! -16,-28 -6,-22!
      horn 1.4: 2,-32! -4,-42! 9,-34!
    }
    at(-5,-30 rot 2-22*sway) { use beast/skinwing }
  }
skinwing
  ~wing 5: 4,6! 0,-14 -10,-40! -22,-44 -40,-36 -58,-14! -46,-17 -38,-6! -30,-13 -20,-2! -14,-6 -6,8! [wing-40 line1.6: -10,-40 -38,-6]
    [wing-40 line1.6: -10,-40 -20,-2]
  ~main 2: 4,6! -2,-14 -12,-39! -34,-36 -58,-15! -38,-41 -14,-47 -8,-54! -6,-44 4,-18 8,4!
wolf
  main 3: -20,-30! -32,-38 -48,-44! -50,-30 -36,-20 -22,-18!
  use beast/farlegs
  use beast/trunk
  main-22 2.4: -6,-35! 2,-46! 6,-41! 14,-49! 17,-42! 26,-46! 27,-30 16,-22! 12,-27! 6,-22! 2,-28!
  use beast/nearlegs
  at(20,-36 rot lean+open*5) {
    use beast/jaw
    main-20 1.4: -2,-14! -2,-30! 8,-18!
    main 4.5: -9,0 -9,-12 2,-20 13,-17 19,-9 31,-5 32,1! 18,3.6 4,6! [second: 8,-1! 34,-6! 32,8! 2,9!] [ink: e(30.6,-3.6,2.5,2)]
      [eye 11,-9 r3.1 yellow] [ink line1.2: 12,3 22,.6 31,1]
    white 0 .8: 22,1! 23.6,6! 25.6,1!
    main 1.4: 7,-14! 9,-29! 16,-15! [pink: 9,-15! 10,-25! 14,-15!]
  }
porcupine
  main .8: band2.6(-24,-26 -32,-24 -32,-14)
  use beast/farlegs
  each x y turn in -17.6 -29.2 -52 -8.8 -33.9 -32 0 -34.8 -12 8.8 -31.2 8 { at(x,y rot turn) { mane .8: -3,4! 0,-22! 3,4! } }
  each x y turn in -22 -26 -62 -13.2 -31.9 -42 -4.4 -34.9 -22 4.4 -33.5 -2 13.2 -28.3 18 { at(x,y rot turn) { second .8: -3,4! 0,-22! 3,4! } }
  use beast/trunk
  use beast/nearlegs
  at(20,-36 rot lean+open*5) {
    use beast/jaw
    main-20 1.4: -2,-14! -2,-30! 8,-18!
    main 4.5: -9,0 -9,-12 2,-20 13,-17 19,-9 31,-5 32,1! 18,3.6 4,6! [second: 8,-1! 34,-6! 32,8! 2,9!] [ink: e(30.6,-3.6,2.5,2)]
      [eye 11,-9 r3.1 yellow] [ink line1.2: 12,3 22,.6 31,1]
    white 0 .8: 22,1! 23.6,6! 25.6,1!
    main 1.4: 7,-14! 9,-29! 16,-15! [pink: 9,-15! 10,-25! 14,-15!]
  }
rat
  pink .8: band3.4(-22,-16 -38,-8 -50,-14 -54,-28)
  use beast/farlegs
  use beast/trunk
  use beast/nearlegs
  at(20,-36 rot lean+open*5) {
    use beast/jaw
    main-15 1.6: e(-1,-18,7,8)
    main 4.5: -10,0 -9,-12 2,-18 14,-13 27,-4 29,1 18,5 2,6 [pink: e(29,-1,3,2.6)] [eye 13,-7 r2.7 red]
    main 1.6: e(4,-19,7.4,8.4) [pink: e(5,-18,4.6,5.4)]
    white 0 .8: 20,3! 21,10! 24.6,3! [ink alpha0.47 line.8: 20,0 8,4]
  }
boar
  each hoofed in 1 {
    main .8: band2.6(-24,-26 -32,-24 -32,-14)
    use beast/farlegs
    use beast/trunk
    use beast/nearlegs
    at(20,-36 rot lean+open*5) {
      use beast/jaw
      main-15 1.4: -4,-12! -10,-25! 5,-17!
      main 4.5: -10,2 -9,-12 2,-19 14,-14 25,-9 27,1! 16,7 2,9 [pink: e(25.6,-3.6,3.6,5.4)] [ink: e(25.4,-5,.9,1.3)] [ink: e(25.8,-1.6,.9,1.3)]
        [eye 11,-8 r2.6 red]
      white .8: 14,4! 20,2 23,-9! 26,2 20,8!
      mane 1.4: -12,-6! -14,-20! -5,-16! -2,-26! 4,-18!
    }
  }
ox
  each hoofed in 1 {
    main .8: band2.6(-24,-26 -32,-24 -32,-14)
    use beast/farlegs
    use beast/trunk
    use beast/nearlegs
    at(20,-36 rot lean+open*5) {
      use beast/jaw
      bone 1.6: 0,-16! -8,-22 -6,-34! 2,-26 10,-18!
      main 4.5: -9,2 -8,-13 4,-20 14,-16 20,-4 22,6 13,11 2,8 [second: 12,2! 26,-2! 26,14! 8,14!] [ink: e(19,4,1.1,1.5)] [eye 10,-8 r2.8 white]
      bone 1.6: 8,-17! 18,-20 22,-32! 26,-19 16,-11!
    }
  }
leopard
  main 3: band4(-24,-26 -38,-26 -42,-42)
  use beast/farlegs
  use beast/trunk
  each x y in -18 -28 -9 -33 -3 -25 6 -34 12 -26 18 -32 -14 -21 { main-45 0 0: e(x,y,2.4,1.9) *bare }
  use beast/nearlegs
  at(20,-36 rot lean+open*5) {
    use beast/jaw
    main 1.2: e(0,-15,5,5.4)
    main 4.5: -8,0 -7,-12 4,-18 15,-15 21,-8 25,0 18,6 4,7 [second: 13,-4! 28,-6! 26,10! 8,10!] [ink: e(22.4,-4,2.6,2)] [eye 12,-8.6 r3 yellow]
      [ink line1.2: 14,3 19,1 23,2.4]
    white 0 .8: 16,3! 17.6,8.6! 19.6,3!
  }
lion
  main 3: band4(-24,-26 -38,-26 -42,-42)
  mane 1: band7(-40,-40 -44,-50)
  use beast/farlegs
  use beast/trunk
  mane 4: 6,-24! 2,-32! 6,-38! 4,-48! 13,-49! 18,-59! 26,-54! 36,-58! 38,-48! 46,-42! 38,-32! 36,-20! 26,-20! 18,-14! 14,-22!
  use beast/nearlegs
  at(20,-36 rot lean+open*5) {
    use beast/jaw
    main 1.2: e(0,-15,5,5.4)
    main 4.5: -8,0 -7,-12 4,-18 15,-15 21,-8 25,0 18,6 4,7 [second: 13,-4! 28,-6! 26,10! 8,10!] [ink: e(22.4,-4,2.6,2)] [eye 12,-8.6 r3 yellow]
      [ink line1.2: 14,3 19,1 23,2.4]
    white 0 .8: 16,3! 17.6,8.6! 19.6,3!
  }
chimera
  far { at(0,-32 rot 14-16*sway) { use beast/skinwing } }
  use beast/lion
  at(-8,-32 rot -8-16*sway) { use beast/skinwing }
trunk
  main 5.5: -27,-24 -22,-35 -4,-37 14,-40 25,-32 24,-17 8,-13 -18,-13 [second: -30,-19! 30,-17! 30,-8! -30,-8!]
jaw
  at(6,2 rot open*20) {
    main-12 1.4: -2,-3! 12,0 24,-2! 21,4 8,6 -2,4 [crimson: 0,-6! 26,-6! 20,1! 4,2!]
  }
farlegs
  far { each x turn in -13 -30*step-6 17 30*step+8 { use beast/leg } }
nearlegs
  each x turn in -19 30*step-2 11 3-30*step { use beast/leg }
leg
  each kneex kneey in x+8.5*sin(turn) 8.5*cos(turn)-19 {
    each footx footy in kneex+7*sin(.3*turn-4) kneey+7*cos(.3*turn-4) {
      ~main 1.6: limb6.5(x,-19 kneex,kneey footx,footy)
      at(footx,footy) {
        if hoofed { black 1.2: -4,-2.4! 4,-2.4! 5,3.4! -4.6,3.4! }
        if !hoofed { ~main 1.2: -4.4,-2.6 2,-3.4 8.6,0 8.4,3.6! -4.6,3.6! }
      }
    }
  }
lizard
  main 4: -18,-36! -34,-32 -48,-18 -62,-12! -50,-8 -34,-10 -18,-18!
  use beast/farlegs
  use beast/trunk
  use beast/nearlegs
  each x y turn in -18 -35 -20 -8 -37 -8 2 -38 0 12 -38 10 { at(x,y rot turn) { mane .8: -4,3! 0,-9! 5,3! } }
  at(20,-34 rot lean+open*5) {
    at(6,2 rot open*20) { main-12 1.4: -2,-3! 14,0 29,-2! 24,4 8,6 -2,4 [crimson: 0,-6! 30,-6! 24,1! 4,2!] }
    main 4.5: -9,2 -9,-11 3,-18 14,-16 22,-10 33,-8 35,0! 18,3.6 4,6! [second: 4,-1! 38,-4! 34,8! 2,9!] [ink: e(32,-4,1.2,1.2)]
      [eye 13,-9 r3.2 yellow] [ink line1.2: 10,2 22,.6 34,0]
    white 0 .8: 22,1! 23.6,5.4! 25.6,1!
    white 0 .8: 28,.6! 29.6,5! 31.4,.4!
  }
""";
}
