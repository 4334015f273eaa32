namespace Vellicor.Game;

/// <summary>The guild's yard: its members, what the master wrote for them, and their talk.</summary>
public sealed class GuildMenuMain : Component, iGuildMenu
{
    readonly RareQuestion news = new(looksPerQuestion: 5);
    GuildHeader header = null!;    // bound by Build
    GuildYard yard = null!;
    GuildMessage message = null!;
    GuildTalk talk = null!;
    GuildUserInfo[]? shownMembers;

    static UserGuildData Guild => DataManager.Instance.userData.userGuildData;

    [GuildMenu(eGuildMenu.Main)]
    static SceneObject Build()
    {
        const float buttonSize = 64f, gap = 8f;
        Rect page = WorldMapGuild.Page;
        var root = new SceneObject(nameof(GuildMenuMain));
        GuildMenuMain menu = root.Add<GuildMenuMain>();
        menu.yard = GuildYard.Build(root, page.X, page.Y, isHome: true);
        menu.header = GuildHeader.Build(root, page with { Width = page.Width - 2f * (buttonSize + gap) });
        Kit.SquareButton(root, new Rect(page.Right - 2f * buttonSize - gap, page.Y + 2f, buttonSize, buttonSize), "book", menu.OnClick_GuildExpLog, "button secondary");
        Kit.SquareButton(root, new Rect(page.Right - buttonSize, page.Y + 2f, buttonSize, buttonSize), "search", menu.OnClick_ShowGuildList, "button secondary");
        menu.message = GuildMessage.Build(root, page.X + 40f, page.Y + GuildHeader.Height + 2f, page.Width - 80f);
        float talkY = page.Y + GuildYard.Height + gap;
        menu.talk = GuildTalk.Build(root, page with { Y = talkY, Height = page.Bottom - talkY });
        return root;
    }

    public void Show()
    {
        UpdateInfo();
        talk.Show();
        if (!news.IsDue())
            return;
        Guild.RequestGuildInfo(needToForceUpdate: false);
        GuildChatManager.Instance.UpdateChatList();
    }

    public void OnClick_GuildExpLog() => Open(eMessageBoxType.Guildlnfo);
    public void OnClick_ShowGuildList() => Open(eMessageBoxType.GuildList);

    /// <summary>News of the guild come every two minutes, and whenever the player changes something.</summary>
    protected override void OnFrame()
    {
        if (World.Every(20) && Guild.IsJoinedGuild() && shownMembers != Guild.guildInfo.guildMemerList)
            UpdateInfo();
    }

    void UpdateInfo()
    {
        UserGuildInfo guild = Guild.guildInfo;
        shownMembers = guild.guildMemerList;
        header.ShowOwn();
        yard.Show(Guild.GetGuildMemberList(), guild.guildMasterNo, guild.eliteSquad);
        message.Text = guild.guildMessage;
    }

    void Open(eMessageBoxType window)
    {
        SoundManager.PlayButtonClick();
        MessageBoxManager.Instance.Show(null, window);
    }
}
