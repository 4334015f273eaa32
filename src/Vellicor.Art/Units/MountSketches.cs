/*
 * Describes riding animals as text sketches, which Mount.AddTo finds by "mount/" plus the form
 * from the unit's look and draws with the colours and stride numbers it has set. Shapes are listed
 * from back to front: horse, camel, wolf and gryphon draw the far legs, then body, head and
 * saddle, then the near legs. These four share the sketch "leg", which works out knee and foot
 * from a hip position and two angles. Ox, rat, boar, leopard and lizard instead enlarge a sketch
 * from "beast" by 1.15 and lay the shared "blanket" over it. The carpet has no legs and moves by
 * sway alone.
 */
namespace Vellicor.Art;

/// <summary>
/// Sketches of the animals that riders sit on. Colour variables: main, mane, saddle, trim, metal, wing. Numbers: those of
/// <see cref="Mount.CreateStrideVariables"/>. Conditions: ridden, barded (wears armour), horned.
/// </summary>
static class MountSketches
{
    /// <summary>
    /// The leg loops take three values a turn: hip, thigh, shin. Standing still, with angles in
    /// degrees, the far hind leg gets -13, -6, -12: its knee is near (-14,-14), its foot near
    /// (-16,-5). Lift bends the far hind and near front shins, sink the other two, so diagonal
    /// pairs step together. Horse and camel set hoofed around their legs; wolf and gryphon leave it
    /// unset and get paws. Saddles start near y -41 to match Mount.SaddleY, so change both
    /// together. The carpet takes its main colour from saddle, the blanket colour in a look, and
    /// ignores the coat.
    /// </summary>
    [Sketches("mount")]
    public const string Mounts = """
horse
  mane 3: -24,-36 -36,-36 -42,-22 -38,-8! -34,-14 -30,-10! -28,-22
  each hoofed in 1 {
    far { each hip thigh shin in -13 -28*step-6 -20*step-12-30*lift 16 28*step+8 20*step-34*sink { use mount/leg } }
    main 5: -27,-30 -22,-41 -6,-39 10,-40 22,-40 27,-30 20,-19 0,-17 -20,-19
    main 4: 10,-30! 16,-44 22,-58 30,-65! 38,-60 47,-48 48,-42 42,-39 35,-43 31,-44 30,-32 22,-19 12,-22! [ink: e(34.6,-53,1.8,2.4)]
      [light: e(34.2,-54,.7,.8)] [ink: e(46,-45,1,1.2)] [main-50 line1.1: 40,-41.6 46,-42.4] [main+10: 30,-64! 36,-60! 44,-48 38,-50 32,-57]
    main 0: 28,-63! 28,-72! 33,-64!
    if horned { gold 1.2: 34,-61! 47,-79! 39,-59! *glow4=yellow }
    mane 2.4: 29,-67! 20,-64 13,-52 8,-38! 13,-37 13,-33! 18,-40 22,-52 29,-60!
    if barded {
      metal 1.6: 31,-66! 38,-61! 46,-50! 42,-46! 34,-55!
      metal 2.4: 11,-30! 13,-40 24,-36 29,-32! 26,-18! 12,-16! [trim line2: 10,-19 28,-21]
    }
    if ridden { saddle 3: -15,-41 0,-41.6 9,-41! 12,-22! 5,-19! -1,-22! -8,-19! -17,-22! [trim line2: -18,-24.6 13,-24.6] }
    each hip thigh shin in -17 28*step-2 20*step-12-30*sink 12 2-28*step -20*step-34*lift { use mount/leg }
  }
  if ridden { umber 0 .5: band1.3(42,-42 24,-42 6,-46) *bare }
camel
  main 1: band3(-24,-34 -36,-34 -38,-18)
  each hoofed in 1 {
    far { each hip thigh shin in -13 -28*step-6 -20*step-12-30*lift 16 28*step+8 20*step-34*sink { use mount/leg } }
    main 5: -27,-30 -20,-40 -12,-41 -7,-47 2,-47 8,-41 20,-40 25,-31 20,-21 0,-19 -20,-20
    main 3: 14,-26! 18,-22 26,-24 30,-36 29,-54! 37,-54! 38,-36 34,-20 22,-13 10,-20!
    main 2.6: 26,-56 30,-64 39,-64 50,-58 51,-52 42,-49 32,-50 [ink: e(38,-58.6,1.6,2)] [main-50 line1.1: 43,-52 51,-53]
    main 0: 29,-62! 27,-69! 33,-64!
    if ridden { saddle 3: -15,-41 0,-41.6 9,-41! 12,-22! 5,-19! -1,-22! -8,-19! -17,-22! [trim line2: -18,-24.6 13,-24.6] }
    each hip thigh shin in -17 28*step-2 20*step-12-30*sink 12 2-28*step -20*step-34*lift { use mount/leg }
  }
  if ridden { umber 0 .5: band1.3(46,-51 26,-42 6,-46) *bare }
wolf
  main 3: -22,-32 -34,-40 -46,-36! -38,-28 -26,-25
  far { each hip thigh shin in -13 -28*step-6 -20*step-12-30*lift 16 28*step+8 20*step-34*sink { use mount/leg } }
  main 5: -26,-28 -20,-38 0,-38 18,-40 26,-30 20,-19 2,-19 -20,-19 [main+40: -30,-22! 30,-22! 30,-14! -30,-14!]
  main 3.4: 12,-40! 20,-52 22,-60! 28,-53 36,-52 46,-42 50,-37! 42,-33 30,-32 24,-22! 19,-26! 15,-21! 12,-29!
    [main+40: 30,-37! 52,-39! 50,-30! 28,-28!] [yellow: e(34,-45,1.9,2.2)] [ink: e(34.6,-45,1,1.8)] [ink line1.8: 31,-49 37,-46]
    [ink: e(49,-39,2.6,2)] [ink line1.2: 36,-35.6 46,-36.6]
  if ridden { saddle 3: -15,-41 0,-41.6 9,-41! 12,-22! 5,-19! -1,-22! -8,-19! -17,-22! [trim line2: -18,-24.6 13,-24.6] }
  each hip thigh shin in -17 28*step-2 20*step-12-30*sink 12 2-28*step -20*step-34*lift { use mount/leg }
gryphon
  main 1: band3(-24,-34 -36,-34 -38,-18)
  at(-4,-36 rot 8*sway-10) { wing-15 4: 6,4! 0,-12 -14,-26 -34,-34! -31,-24! -37,-21! -29,-13! -32,-8! -23,-4! -23,3! -10,6 }
  far { each hip thigh shin in -13 -28*step-6 -20*step-12-30*lift 16 28*step+8 20*step-34*sink { use mount/leg } }
  main 5: -26,-28 -20,-39 0,-38 16,-42 26,-32 20,-19 2,-18 -20,-19
  wing 4: 10,-36! 18,-50 28,-66 40,-71 49,-64 47,-53 37,-40 27,-22! 21,-28! 15,-21! 12,-28! [yellow: e(40,-62,2.6,2.9)] [ink: e(40.8,-62,1.2,2.2)]
    [ink line2: 36,-67 44,-63.6]
  amber 1.4: 45,-67! 54,-65 59,-54! 52,-56.6 45,-56!
  wing 0: 27,-66! 21,-79! 35,-70!
  if ridden { saddle 3: -15,-41 0,-41.6 9,-41! 12,-22! 5,-19! -1,-22! -8,-19! -17,-22! [trim line2: -18,-24.6 13,-24.6] }
  each hip thigh shin in -17 28*step-2 20*step-12-30*sink 12 2-28*step -20*step-34*lift { use mount/leg }
  at(2,-36 rot 8*sway) { wing 4: 8,5! 0,-10 -16,-22 -38,-28! -34,-19! -40,-15! -32,-8! -35,-3! -25,0! -25,6! -10,8
    [wing-30 line1.2: -4,-3 -18,-12 -33,-18] [wing-30 line1.2: -6,1 -18,-4 -30,-7] }
leg
  each kneex kneey in hip+10*sin(thigh) 10*cos(thigh)-24 {
    ~main 1.6: taper(hip,-24,5.6,kneex,kneey,3.6)
    each footx footy in kneex+9*sin(shin) kneey+9*cos(shin) {
      ~main 1.2: taper(kneex,kneey,3.6,footx,footy,3)
      at(footx,footy) {
        if hoofed { black 1: -4,-2! 3.6,-2! 6,4! -4.6,4! }
        if !hoofed { ~main-10 1: -4,-3 2,-3 8,1 8,4! -4,4! }
      }
    }
  }
ox
  at(2,0 scale 1.15) { use beast/ox }
  use mount/blanket
rat
  at(2,0 scale 1.15) { use beast/rat }
  use mount/blanket
boar
  at(2,0 scale 1.15) { use beast/boar }
  use mount/blanket
leopard
  at(2,0 scale 1.15) { use beast/leopard }
  use mount/blanket
lizard
  at(2,0 scale 1.15) { use beast/lizard }
  use mount/blanket
blanket
  saddle 3: -15,-44 0,-45 9,-44! 12,-24! 5,-21! -1,-24! -8,-21! -17,-24! [trim line2: -18,-26.6 13,-26.6]
carpet
  at(-2,-37+1.5*sway) {
    saddle 3: -40,-4 -20,1+2*sway 0,-2 20,1-2*sway 40,-5! 44,1! 22,8-2*sway 0,5 -20,8+2*sway -42,3!
      [trim line2: -40,0 -20,5+2*sway 0,2 20,5-2*sway 42,-1] [mane: e(-22,3,3,2)] [mane: e(0,1,3,2)] [mane: e(22,3,3,2)]
    each x in -44 -40 40 44 { trim 0: band1.8(x,0 x+.1*x,5) }
  }
""";
}
