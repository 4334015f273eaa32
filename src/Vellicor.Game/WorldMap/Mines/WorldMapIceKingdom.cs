namespace Vellicor.Game;

[NotYet]
public sealed class WorldMapIceKingdom : SingletonMono_Destroyable<WorldMapIceKingdom>
{
    public void UpdateMines() { }

    /// <summary>Marks the storage: something new is in it.</summary>
    public void SetShowStorageNew() { }
}
