namespace Vellicor.Game;

/// <summary>The guild's battles in the battle menu. Whoever has no guild is shown the way to one.</summary>
public sealed class GuildBattleMenu : Component, iBattleMenu, iMessageBox
{
    readonly RareQuestion standing = new(looksPerQuestion: 3);
    GuildBattleBoard board = null!;    // bound by Build
    SceneObject invitation = null!;

    static UserGuildData Guild => DataManager.Instance.userData.userGuildData;

    public eAssetType? Ticket => null;
    public bool HasTools => true;

    [BattleMenu(ePvPMenu.GuildBattle)]
    static SceneObject Build()
    {
        const float buttonWidth = 300f;
        Rect page = PvPUI.PageWithTools;
        var root = new SceneObject(nameof(GuildBattleMenu));
        GuildBattleMenu menu = root.Add<GuildBattleMenu>();
        menu.board = GuildBattleBoard.Build(root, page, eWhereFromBattleData.PvPMenu);
        menu.invitation = Kit.Place(root, "invitation", page);
        Kit.Text(menu.invitation, new Rect(40f, 150f, page.Width - 80f, 64f), "길드에 먼저 가입하세요.", Look.Body, TextAlign.Centre, TextFit.Wrap);
        Kit.MainButton(menu.invitation, new Rect((page.Width - buttonWidth) / 2f, 230f, buttonWidth, 72f), "길드 목록", menu.OnClick_GuildList);
        return root;
    }

    public void Show()
    {
        AssetUI.Instance.AddAsset(eAssetType.HonorPoint);
        ShowPart();
    }

    /// <summary>The player may join or leave a guild while the page is open.</summary>
    public void BattleUpdate()
    {
        if (World.Every(20) && board.Object.ActiveSelf != Guild.IsJoinedGuild())
            ShowPart();
    }

    public void OnClick_GuildList()
    {
        SoundManager.PlayButtonClick();
        GuildList.Open(this);
    }

    public void OnResult(eMessageBoxType messageBoxType, eMessageBoxResult result, SceneObject window) => ShowPart();

    void ShowPart()
    {
        board.Object.SetActive(Guild.IsJoinedGuild());
        invitation.SetActive(!Guild.IsJoinedGuild());
        if (Guild.IsJoinedGuild())
            board.Show(asksForStanding: standing.IsDue());
    }
}
