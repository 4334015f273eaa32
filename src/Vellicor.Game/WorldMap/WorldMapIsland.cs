namespace Vellicor.Game;

[NotYet]
public sealed class WorldMapIsland : SingletonMono_Destroyable<WorldMapIsland>
{
    public void UpdateTicketLabel() { }
}
