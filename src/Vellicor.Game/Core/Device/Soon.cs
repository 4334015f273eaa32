global using Vellicor.Game.SoonForDevice;

// Stand-ins for screens that don't exist yet. Their own classes and members take precedence.
namespace Vellicor.Game.SoonForDevice;

[NotYet]
public sealed class ShowUserInfo : Component;

/// <summary>What the back key closes.</summary>
[NotYet]
static class Soon
{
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

    extension(ShowUserInfo player)
    {
        public bool IsShowCharacterInfo() => false;
        public void CloseCharacterInfo() { }
    }
}
