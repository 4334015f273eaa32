namespace Vellicor.Art;

/// <summary>A plant, a rock or something else that can stand in a landscape.</summary>
enum LandscapeObject
{
    None, RoundTree, Pine, SnowyPine, BareTree, Cactus, Palm, StoneNeedles, Boulder, Crystal, Bush, Mushroom, Stump, Flower, Mountain, Pillar,
}
