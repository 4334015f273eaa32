global using Vellicor.Game.SoonForDevice;

// Stand-ins for screens that don't exist yet. Their own classes and members take precedence.
namespace Vellicor.Game.SoonForDevice;

[NotYet]
public sealed class WorldMap : SingletonMono_Destroyable<WorldMap>;

[NotYet]
public sealed class InventoryUI : SingletonMono_Destroyable<InventoryUI>;

[NotYet]
public sealed class ShowUserInfo : Component;

/// <summary>What the back key closes.</summary>
[NotYet]
static class Soon
{
    extension(GameManager game)
    {
        public void Quit() => game.World.Service<IWindow>().Close();
    }

    extension(StartManager title)
    {
        /// <summary>The accounts of a main server are shown, so one can go back to the choice of main servers.</summary>
        public bool CheckBackToMainServer() => false;
        public void ShowSelectMainServerList() { }
    }

    extension(CharacterInventoryUI equipment)
    {
        public void Hide() { }
    }

    extension(HeroUI heroes)
    {
        public void HideTeamManagementUI() { }
    }

    extension(WorldMap map)
    {
        public bool IsShowStorage() => false;
        public void HideStorage() { }
        public bool IsShowMine() => false;
        public void HideMine() { }
    }

    extension(WorldMapGuild guild)
    {
        public bool IsShow() => false;
        public bool IsShowGuildMenuMain() => false;
        public void Hide() { }
    }

    extension(UIManager screen)
    {
        public bool IsShowPvPInfo() => false;
        public void ExitPvPInfo() { }
        public bool IsShowDungeonResult() => false;
        public void ExitDungeonResult() { }
    }

    extension(InventoryUI inventory)
    {
        public bool IsShowDetailItemInfo() => false;
        public void CloseDetailItemInfo() { }
    }

    extension(ShowUserInfo player)
    {
        public bool IsShowCharacterInfo() => false;
        public void CloseCharacterInfo() { }
    }
}
