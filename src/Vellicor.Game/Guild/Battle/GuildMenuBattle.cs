namespace Vellicor.Game;

/// <summary>The battles in the guild's home. They wait for the members' teams.</summary>
public sealed class GuildMenuBattle : Component, iGuildMenu
{
    GuildBattleBoard board = null!;    // bound by Build

    public bool IsOpen => DataManager.Instance.userData.userGuildData.army.allyArmyData is not null;

    [GuildMenu(eGuildMenu.Battle)]
    static SceneObject Build()
    {
        var root = new SceneObject(nameof(GuildMenuBattle));
        root.Add<GuildMenuBattle>().board = GuildBattleBoard.Build(root, WorldMapGuild.Page, eWhereFromBattleData.GuildBattleMenu);
        return root;
    }

    public void Show() => board.Show(asksForStanding: true);
}
