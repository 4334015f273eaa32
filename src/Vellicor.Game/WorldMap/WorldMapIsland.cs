namespace Vellicor.Game;

[NotYet]
public sealed class WorldMapIsland : SingletonMono_Destroyable<WorldMapIsland>
{
    public void UpdateAll() { }
    public void UpdateTicketLabel() { }

    /// <summary>Marks the storage: something new is in it.</summary>
    public void SetShowStorageNew() { }
}
