/*
 * Holds drawings as text, grouped by the name in each Sketches attribute and split into entries: a
 * name at the start of a line, then its indented shapes. A look picks an entry by name, as
 * "torso=plate" picks plate, so renaming one means changing the looks that name it. Entries share
 * parts through "use", such as torso/skirt or over/round. Figures face positive x and y grows
 * downwards, so swing is subtracted from x.
 */
namespace Vellicor.Art;

/// <summary>
/// Sketches of torsos with their clothes, with the hip as their origin, and of what is worn over them. Colour variables: skin, cloth, second, metal,
/// trim, belt. Numbers: wide (scale of the shoulders), swing (how far loose cloth is blown backwards), foot (where a robe or a cape ends).
/// Conditions: woman, mounted (without a skirt), tabard, hemmed.
/// </summary>
static class TorsoSketches
{
    /// <summary>
    /// Outline that the forms insert inside a group scaled by wide, directly after a colour. The
    /// term with woman moves only the side points at y -13: 0 leaves them at 11.8 and -11.8, 1
    /// brings them in to 9.5 and -9.5. Change both signs together to keep the body symmetric.
    /// </summary>
    const string Shirt = "4.5: -10.5,-21.5 0,-24.5 10.5,-21.5 11.8-2.3*woman,-13 9,-4 -9,-4 2.3*woman-11.8,-13";
    /// <summary>
    /// In brackets because it is inserted among the inner layers of a skirt, before the closing
    /// brace. The lines start at y -3, just under the cloth's upper edge at -4.
    /// </summary>
    const string Folds = "[ink alpha.43 line1: -4,-3 -6,9] [ink alpha.43 line1: 4,-3 5,9]";

    /// <summary>
    /// The two dollar signs make only double braces insert a constant, so the notation's single
    /// braces stay text. Parts in a group scaled by wide must not multiply by it again, but belts
    /// stand outside and do: at wide 1.2, a belt runs from -12 to 12 while its buckle keeps its
    /// size. The robe widens its points down to y -5, not its hem. The skirt needs the colour hem
    /// from its caller; vest and bare also pass second as cloth. If mounted, only the skirt's belt
    /// remains.
    /// </summary>
    [Sketches("torso")]
    public const string Torsos = $$"""
tunic
  at(0,0 scale wide,1) { cloth {{Shirt}} [skin: 0,-26! 8,-26! 4,-15!] [trim line1.6: 0,-25 4,-15 8,-25] }
  use torso/skirt hem=trim
leather
  at(0,0 scale wide,1) { cloth {{Shirt}} [second: -2,-28! 10,-28! 9,0! 0,0!] [trim line1.2: -2,-26 0,0] [umber line2.4: -14,-8 -9,-22] }
  use torso/skirt hem=trim
vest
  at(0,0 scale wide,1) { skin {{Shirt}} [cloth: -16,-28! -1,-28! 1,2! -16,2!] [cloth: 9,-28! 18,-28! 18,2! 9,2!] [trim line1.4: -1,-26 1,2] }
  use torso/skirt cloth=second hem=trim
bare
  at(0,0 scale wide,1) { skin {{Shirt}} [skin-38 line1.2: -5,-12 3,-10.5 10,-12.6] [skin-30 line1: 4,-10 4,-3] [umber line3: -13,-22 10,-3] }
  use torso/skirt cloth=second hem=second-20
rags
  at(0,0 scale wide,1) { cloth {{Shirt}} [skin: 2,-26! 9,-26! 4,-17!] [second: -8,-15! -2,-16! -1,-9! -7,-8!]
    [cloth-45 line.9: -8,-15 -2,-16 -1,-9 -7,-8 -8,-15] }
  if !mounted { cloth-8 2.5: -9.5,-4! 9.5,-4! 12,7! 8,5! 5,9! 1,6! -3,10! -7,6! -12,8! {{Folds}} }
  tan 1: r(-10*wide,-6,20*wide,3.6,1.6) [tan-45 line1: 3,-6 5,-2]
mail
  at(0,0 scale wide,1) {
    iron {{Shirt}}
      [steel line.9: -12,-19 0,-17 12,-19] [steel line.9: -12,-15 0,-13 12,-15] [steel line.9: -12,-11 0,-9 12,-11]
      [cloth: -4,-28! 9,-28! 9,0! -4,0!] [second: 0,-14! 2.5,-18! 5,-14! 2.5,-10!] [trim line1.2: -4,-26 -4,0] [trim line1.2: 9,-26 9,0]
  }
  use torso/skirt hem=trim
coat
  at(0,0 scale wide,1) {
    cloth {{Shirt}} [white: -1,-26! 8,-26! 5,-4! 2,-4!] [second: 2.4,-20! 4.6,-20! 5,-8! 3.5,-5! 2,-8!] [trim line1.4: -2,-26 1,-3]
      [trim line1.4: 9,-26 6,-3]
  }
  if !mounted { cloth 3: -9.5,-4! 9.5,-4! 13,15! 7,16! 4,4! -1,5! -3,17! -15-.5*swing,14! [trim line1.6: 7,17 4,3 -1,4 -3,18]
    [cloth-35 line1: -8,-2 -10,14] }
  belt 1: r(-10*wide,-6.4,20*wide,4.2,1.6) [trim: r(1.6,-6.6,5.4,4.8,1)]
apron
  at(0,0 scale wide,1) { cloth {{Shirt}} [second: -4,-19! 9,-19! 10,0! -5,0!] [second-35 line1.2: -4,-19 -9,-24] [second-35 line1.2: 9,-19 9,-25] }
  if !mounted {
    cloth-10 2: -9.5,-4! 9.5,-4! 11.5,6! 4,8 -4,8 -12,6!
    second 2.4: -5,-4! 10,-4! 11,10! 3,12 -6,10! [second-35 line1: -5,-3 -6,9] [second-30: r(0,0,6,5,1)]
  }
  belt 1: r(-10*wide,-6.4,20*wide,3.6,1.6)
skirt
  if !mounted {
    if woman { cloth 2.5: -9,-4! 9,-4! 14,9! 5,11 -5,11 -15,8! [hem: -30,5! 30,5! 30,14! -30,14!] {{Folds}} }
    if !woman { cloth 2.5: -9.5,-4! 9.5,-4! 11.5,6! 4,8 -4,8 -12,6! [hem: -30,5! 30,5! 30,14! -30,14!] {{Folds}} }
  }
  belt 1: r(-10*wide,-6.4,20*wide,4.8,1.6) [trim: r(1.6,-6.6,5.4,5.2,1)]
plate
  if !mounted { metal-10 2.5: -10,-3! 10,-3! 13,8! 7,6.5! 3,10.5! -3,10.5! -7,6.5! -14,8! [ink alpha.5 line1: -3,-2 -4,9]
    [ink alpha.5 line1: 4,-2 5,9] }
  at(0,0 scale wide,1) {
    metal 4.5: -11.5,-21 0,-24.6 11.5,-21 13,-13 9.5,-2.5! -9.5,-2.5! -13,-13
      [cloth if tabard: -2,-26! 9,-26! 8,0! -1,0!] [trim if !tabard: -20,-27! 20,-27! 20,-20.5! 3,-17! -20,-20.5!]
      [metal-35 line1.1: 4,-18 4,-3] [metal-30 line1.1: -9,-9 4,-6 11,-9]
  }
  belt 1: r(-10*wide,-6.4,20*wide,4.8,1.6) [trim: r(1.6,-6.6,5.4,5.2,1)]
scales
  if !mounted { metal-14 2.5: -10,-3! 10,-3! 13,7! 8,10! 4,7! 0,11! -4,7! -8,10! -14,7! }
  at(0,0 scale wide,1) {
    metal 4.5: -11.5,-21 0,-24.6 11.5,-21 13,-13 9.5,-2.5! -9.5,-2.5! -13,-13
      [metal-38 line1.1: -13,-16 -9,-13 -5,-16 -1,-13 3,-16 7,-13 11,-16 14,-14] [metal-38 line1.1: -11,-10 -7,-7 -3,-10 1,-7 5,-10 9,-7 13,-10]
      [trim: -20,-27! 20,-27! 20,-20.5! 3,-17! -20,-20.5!]
  }
  belt 1: r(-10*wide,-6.4,20*wide,4.8,1.6) [trim: r(1.6,-6.6,5.4,5.2,1)]
robe
  cloth 5.5: -10.5*wide,-22 0,-24.5 10.5*wide,-22 9.5*wide,-5 13,8 14.5+woman,foot! 0,foot+2 -15.5-woman-.5*swing,foot! -13,8 -9.5*wide,-5
    [trim: -30,foot-4! 30,foot-4! 30,foot+6! -30,foot+6!] [second: 1,-26! 8,-26! 7,-3! 10,foot+4! 0,foot+4! 1,-3!]
    [trim line1.4: 1,-24 1.6,-3 0,foot+4] [trim line1.4: 8,-24 7,-3 10,foot+4] [cloth-35 line1.2: -7,4 -9,18]
  belt 1: r(-10.2*wide,-6.5,20.4*wide,4.6,1.6) [trim: r(2,-6.6,5,4.8,1)]
ghost
  cloth 6: -10,-22 0,-25 10,-22 13,-8 12,8 15,22! 8,17 3,25! -3,18 -9,25! -12-swing,17 -20-swing,21! -14,4 -13,-8
ribs
  bone-20 0: -3,-22! 3,-22! 3,2! -3,2!
  bone .8: limb3.4(-8,-18 0,-16.5 9,-18.4)
  bone .8: limb3.4(-7,-12.8 0,-11.3 8,-13.2)
  bone .8: limb3.4(-6,-7.6 0,-6.1 7,-8)
  bone 1.4: -8,-2 0,-4 8,-2 6,4! 0,2 -6,4!
  if !mounted { cloth 2: -9,0! 9,0! 11,11! 6,8! 3,13! -2,9! -7,13! -11,10! }
  belt 1: r(-10*wide,-6.4,20*wide,4.8,1.6) [trim: r(1.6,-6.6,5.4,5.2,1)]
fur
  at(0,0 scale wide,1) { cloth 6: -12,-20 0,-25 12,-20 14,-10! 11,-6 14,0! 9,2 9,9! 3,5 -2,11! -6,5 -11,8! -10,0 -15,-3! -13,-10 }
""";

    /// <summary>
    /// In the cape, the factor of swing grows towards the trailing edge: swing 10 moves the lower
    /// points from 3, -9, -19 and -28 to -1, -17, -30 and -43. Just one of its two hem bands is
    /// drawn, depending on hemmed. The spikes come before the round plate so that it covers their
    /// lower ends.
    /// </summary>
    [Sketches("over")]
    public const string Overs = """
collar
  collar 2: -13,-20 -9,-26 0,-27 10,-26 14,-20 9,-17! 5,-19! 1,-15.5! -3,-18.6! -7,-15.6! -10,-18!
cape
  cape 5: -8,-22! 9,-22! 8,-4 3-.4*swing,foot! -9-.8*swing,foot-3 -19-1.1*swing,foot -28-1.5*swing,foot-6! -20-.5*swing,-6
    [trim if hemmed: -30,foot-6! 20,foot-6! 20,foot-3! -30,foot-3!] [cape-12 if !hemmed: -30,foot-6! 20,foot-6! 20,foot-3! -30,foot-3!]
quiver
  at(-12,-20 rot -24) {
    brown 1.6: r(-4,-8,8,22,3)
    white 0: r(-3.6,-15,2,8,1)
    red 0: r(-1,-15,2,8,1)
    white 0: r(1.6,-15,2,8,1)
  }
pack
  at(-15,-13) {
    brown 2.6: -9,-9 0,-11 6,-8 7,8 0,11 -9,9 -11,0 [brown-35 line1.4: -10,-3 6,-3] [trim: r(-5,-4,4,4,1)]
    tan 1.6: r(-10,-15,15,6,3) [tan-35 line1: -4,-15 -4,-9]
  }
shell
  at(-13,-11 rot 8) {
    forest 5: 8,-20! -7,-22 -21,-11 -22,5 -11,17 8,16! [lime line1.8: -8,-23 -10,-2 -8,18] [lime line1.8: -23,-3 -10,-2 9,-3]
    tan 1.6: 5,-21! 11,-20! 11,17! 5,17!
  }
round
  plate 2.4: -8.4,4! -9,-3 -3,-7.4 4,-6.6 8,-1 7.4,4! [trim line2.2: -10,2 9,2]
big
  use over/round
  plate-8 1.4: -9.6,8! -9.4,2! 8,2! 7.6,7.6!
spike
  bone 0: -3,-5! -6,-15! 2.6,-6!
  bone 0: -8,-2! -15,-8! -6.5,-6!
  use over/round
""";

    /// <summary>
    /// The wings start near the origin, between 0,2 and 2,4, and spread to negative x, behind the
    /// back. A new form has to start there too if it is to join the body at the same place.
    /// </summary>
    [Sketches("wings")]
    public const string Wings = """
feather
  ~wing 4: 2,4! -6,-12 -20,-24 -38,-28! -35,-19! -40,-16! -33,-9! -36,-4! -27,-1! -28,5! -18,4! -16,9! -7,6
    [wing-30 line1.2: -6,-4 -18,-13 -33,-18] [wing-30 line1.2: -7,0 -18,-5 -30,-8] [wing-30 line1.2: -8,3 -17,1 -25,-1]
fairy
  ~wing alpha.72 0 1: 0,2! -10,-16 -26,-28 -34,-20 -26,-6 -10,2 [wing+80 line1.2: 0,2 -14,-10 -28,-20]
  ~wing alpha.72 0 1: 0,2! -12,4 -24,12 -20,20 -10,16
bat
  ~wing 4: 2,3! -6,-14 -16,-30! -20,-32! -30,-24 -40,-8! -31,-11 -27,-2! -20,-7 -15,5! -8,0 [wing-40 line1.4: -17,-30 -29,-11]
    [wing-40 line1.4: -17,-30 -19,-7]
""";

    /// <summary>
    /// Toes point to positive x. The soles lie at y 5.8 and 5, so a new form needs a similar depth
    /// to stand level with these.
    /// </summary>
    [Sketches("foot")]
    public const string Feet = """
boot
  ~boot 2.2: -5,-6.5! 5,-6.5! 5,-1.5 10.6,1.8 10.8,5.8! -5.6,5.8! -5.4,0 [~boot+18: -7,-7! 7,-7! 7,-4! -7,-4!]
bone
  bone 1.4: -4,-1 0,-3 9,1.5 9,5! -4,5!
""";
}
