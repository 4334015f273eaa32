/*
 * Puts a GuildBattleBoard into the battle menu, built with the BattleMenu screen so that the
 * player returns to this menu after a battle started here.
 */
namespace Vellicor.Game;

/// <summary>The tab of the battle menu with the guild battles.</summary>
public sealed class GuildBattleMenu : Component, iBattleMenu
{
    readonly GuildRefreshLimiter refreshLimiter = new(visitsPerRequest: 3);
    GuildBattleBoard board = null!;    // assigned by Build

    public eAssetType? Ticket => null;
    public bool HasOwnTools => true;
    public bool CanBeOpened => DataManager.Instance.userData.userGuildData.IsJoinedGuild();
    public bool HasMark => GuildBattleBoard.ShouldFight || GuildBattleBoard.MustChooseSquad;

    [BattleMenu(ePvPMenu.GuildBattle)]
    static SceneObject Build()
    {
        var root = new SceneObject(nameof(GuildBattleMenu));
        root.AddComponent<GuildBattleMenu>().board = GuildBattleBoard.Build(root, PvPUI.TabAreaWithTools, eGuildBattleScreen.BattleMenu);
        return root;
    }

    public void Show()
    {
        AssetUI.Instance.AddCounters(eAssetType.HonorPoint);
        // If the limiter grants no request on this visit, the board still requests the ranks when
        // the last request for them has failed.
        board.Show(requestsStanding: refreshLimiter.TryAcquire());
    }
}
