global using Vellicor.Game.SoonForHeroes;

// Stand-ins for screens that don't exist yet. Their own classes take precedence.
namespace Vellicor.Game.SoonForHeroes;

/// <summary>The damage meter. Its object goes below the hero tab's screen, in units of the canvas.</summary>
[NotYet]
public sealed class DPSUI : SingletonMono_Destroyable<DPSUI>
{
    public void Init() { }
    public void ShowTab(int tab) { }
    public void SetSelect(UserCharacterInfo hero) { }
    public void BattleUpdate() { }
    public bool IsShow() => false;
    public void DoClose() { }
}

[NotYet]
static class Soon
{
    extension(WorldMapIsland island)
    {
        public void CancelParticipant() { }
    }

    extension(StoreUI store)
    {
        public void ShowTab(int tab) { }
    }
}
