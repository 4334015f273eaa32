using Kind = Vellicor.Game.eMessageBoxType;

namespace Vellicor.Game;

/// <summary>What the guild's levels bring, and the way to everything that can be done with it.</summary>
public sealed class GuildMenuInfo : Component, iGuildMenu, iMessageBox
{
    const string Help = "[b]* 길드 탈퇴[/b]\r\n- 정보 탭의 길드 관리 아이콘 터치->길드원 관리->탈퇴 버튼 터치\r\n - 길드 탈퇴 시 {0}시간 동안 길드 가입 및 가입 신청이 불가능합니다.";

    GuildHeader header = null!;    // bound by Build
    ListPanel list = null!;
    List<GuildLevelInfoItem> guildLevelInfoList = [];
    UserGuildInfo? shown;

    static UserGuildData Guild => DataManager.Instance.userData.userGuildData;

    [GuildMenu(eGuildMenu.Info)]
    static SceneObject Build()
    {
        const float gap = 8f, buttonHeight = 80f;
        Rect page = WorldMapGuild.Page;
        var root = new SceneObject(nameof(GuildMenuInfo));
        GuildMenuInfo menu = root.AddComponent<GuildMenuInfo>();
        menu.header = GuildHeader.Build(root, page);
        float listY = page.Y + GuildHeader.Height + gap, buttonY = page.Bottom - buttonHeight;
        menu.list = Kit.List(root, page with { Y = listY, Height = buttonY - gap - listY }, new(page.Width, GuildLevelInfoItem.Pitch));
        menu.guildLevelInfoList = GuildLevelInfoItem.BuildAll(menu.list, Guild.guildInfo);
        (string Icon, string Caption, Kind Window)[] buttons =
            [("settings", "길드 관리", Kind.GuildManage), ("book", "길드 정보", Kind.Guildlnfo), ("gift", "길드 선물", Kind.GuildGift)];
        float width = (page.Width - buttonHeight) / buttons.Length - gap;
        for (int i = 0; i < buttons.Length; i++)
        {
            var (icon, caption, window) = buttons[i];
            Kit.IconButton(root, new Rect(page.X + i * (width + gap), buttonY, width, buttonHeight), icon, caption, () => menu.Open(window));
        }
        Kit.SquareButton(root, new Rect(page.Right - buttonHeight, buttonY, buttonHeight, buttonHeight), "question", menu.OnClick_GuildHelp, "button secondary");
        return root;
    }

    public void Show()
    {
        list.Scroll.ResetView();
        UpdateItem();
    }

    public void OnClick_GuildHelp()
    {
        SoundManager.PlayButtonClick();
        MessageBoxManager.Instance.Show(this, Kind.SimpleOK, Locale.Text(Help, UserGuildData.RejoinDelayHours));
    }

    /// <summary>Whoever has left the guild there is at home no more; a master may have given it another emblem.</summary>
    public void OnResult(Kind messageBoxType, eMessageBoxResult result, SceneObject window)
    {
        if (messageBoxType != Kind.GuildManage)
            return;
        if (Guild.IsJoinedGuild())
            UpdateItem();
        else
            WorldMapGuild.Instance.Hide();
    }

    protected override void OnFrame()
    {
        if (World.EveryFrames(20) && shown != Guild.guildInfo)
            UpdateItem();
    }

    void UpdateItem()
    {
        shown = Guild.guildInfo;
        header.ShowOwnGuild();
        foreach (GuildLevelInfoItem row in guildLevelInfoList)
            row.UpdateInfo();
    }

    void Open(Kind window)
    {
        SoundManager.PlayButtonClick();
        MessageBoxManager.Instance.Show(this, window);
    }
}
