namespace Vellicor.Game;

/// <summary>The tab "Info" of the guild's home: the rewards of the guild's levels, and buttons for managing the guild, its news and gifts.</summary>
public sealed class GuildMenuInfo : Component, iGuildMenu, iWindowListener
{
    const string Help = "[b]* 길드 탈퇴[/b]\r\n- 정보 탭의 길드 관리 아이콘 터치->길드원 관리->탈퇴 버튼 터치\r\n - 길드 탈퇴 시 {0}시간 동안 길드 가입 및 가입 신청이 불가능합니다.";

    const float Gap = 8f, ButtonHeight = 80f;

    /// <summary>Frames between two checks whether the guild's data have changed.</summary>
    const int CheckInterval = 20;

    GuildHeader header = null!;    // assigned by Build
    ListPanel list = null!;
    List<GuildLevelRow> levelRows = [];

    /// <summary>The guild that the tab shows. Newer data from the server come as a new object, and then the tab is updated.</summary>
    UserGuildInfo? shownGuild;

    static UserGuildData Guild => DataManager.Instance.userData.userGuildData;

    [GuildMenu(eGuildMenu.Info)]
    static SceneObject Build()
    {
        Rect area = WorldMapGuild.TabArea;
        var root = new SceneObject(nameof(GuildMenuInfo));
        GuildMenuInfo menu = root.AddComponent<GuildMenuInfo>();
        menu.header = GuildHeader.Build(root, area);

        float listY = area.Y + GuildHeader.Height + Gap;
        float buttonY = area.Bottom - ButtonHeight;
        menu.list = Kit.List(root, area with { Y = listY, Height = buttonY - Gap - listY }, new(area.Width, GuildLevelRow.Pitch));
        menu.levelRows = GuildLevelRow.BuildAll(menu.list, Guild.guildInfo);

        menu.BuildButtons(area with { Y = buttonY, Height = ButtonHeight });
        return root;
    }

    void BuildButtons(Rect row)
    {
        (string Icon, string Caption, eWindowType Window)[] buttons =
        [
            ("settings", "길드 관리", eWindowType.GuildManage),
            ("book",     "길드 정보", eWindowType.GuildNews),
            ("gift",     "길드 선물", eWindowType.GuildGift),
        ];
        float helpWidth = row.Height;
        float buttonWidth = (row.Width - helpWidth) / buttons.Length - Gap;
        for (int i = 0; i < buttons.Length; i++)
        {
            var button = buttons[i];
            Rect box = row with { X = row.X + i * (buttonWidth + Gap), Width = buttonWidth };
            KitButton kitButton = Kit.IconButton(Object, box, button.Icon, button.Caption, () => Open(button.Window));
            if (button.Window == eWindowType.GuildManage)
                kitButton.MarkWhile(() => Guild.HasApplicants);
        }
        Kit.SquareButton(Object, row with { X = row.Right - helpWidth, Width = helpWidth }, "question", OnClick_GuildHelp, "button secondary");
    }

    public void Show()
    {
        list.Scroll.ResetView();
        ShowGuild();
    }

    public void OnClick_GuildHelp()
    {
        SoundManager.PlayButtonClick();
        WindowManager.Instance.Show(this, eWindowType.SimpleOK, Locale.Text(Help, UserGuildData.RejoinDelayHours));
    }

    /// <summary>
    /// Called when a window is closed. After the management window, shows the guild's new emblem, or leads back to the map if the player has left the guild.
    /// </summary>
    public void OnResult(eWindowType windowType, eWindowResult result, SceneObject window)
    {
        if (windowType != eWindowType.GuildManage)
            return;
        if (Guild.IsJoinedGuild())
            ShowGuild();
        else
            WorldMapGuild.Instance.Hide();
    }

    protected override void OnFrame()
    {
        if (World.EveryFrames(CheckInterval) && shownGuild != Guild.guildInfo)
            ShowGuild();
    }

    void ShowGuild()
    {
        shownGuild = Guild.guildInfo;
        header.ShowOwnGuild();
        foreach (GuildLevelRow row in levelRows)
            row.ShowWhetherReached();
    }

    void Open(eWindowType window)
    {
        SoundManager.PlayButtonClick();
        WindowManager.Instance.Show(this, window);
    }
}
