global using Vellicor.Game.SoonForHeroes;

// Stand-ins for screens that don't exist yet. Their own classes take precedence.
namespace Vellicor.Game.SoonForHeroes;

[NotYet]
static class Soon
{
    extension(WorldMapIsland island)
    {
        public void CancelParticipant() { }
    }
}
