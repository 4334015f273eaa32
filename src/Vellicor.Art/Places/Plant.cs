/*
 * Lists the kinds of landscape objects; None is zero, the default.
 */
namespace Vellicor.Art;

enum Plant { None, Round, Pine, SnowPine, Bare, Cactus, Palm, Spikes, Boulder, Crystal, Bush, Mushroom, Stump, Flower, Peak, Pillar }
