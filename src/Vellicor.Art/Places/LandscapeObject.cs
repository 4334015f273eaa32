namespace Vellicor.Art;

enum LandscapeObject { None, RoundTree, Pine, SnowyPine, BareTree, Cactus, Palm, StoneNeedles, Boulder, Crystal, Bush, Mushroom, Stump, Flower, Mountain, Pillar }
