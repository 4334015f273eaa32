using Roveru77;

namespace Vellicor.Game;

/// <summary>Which guild stands highest, page by page, the player's own first. Past seasons can be read too.</summary>
public sealed class GuildRanking : Component, iShow
{
    const string Key = "GuildRankingPvPType";
    const float ListHeight = 700f;

    /// <summary>Before the current one.</summary>
    const int MostPastSeasons = 5;

    static readonly eGuildBattleType[] types = [eGuildBattleType.Normal, eGuildBattleType.RepresentativeHero, eGuildBattleType.Elite, eGuildBattleType.GuildExperience];

    readonly List<int> seasons = [];
    Inquiry rankings = null!;    // bound by Build
    DropDown selectType = null!, selectSeason = null!;
    ListPanel list = null!;
    Pager pager = null!;
    Page shown;

    /// <summary>Only its answer tells that a page has nothing: a full one may be the last.</summary>
    Page? empty;

    readonly record struct Page(eGuildBattleType Type, int Season, int Number);

    static UserGuildInfo Own => DataManager.Instance.userData.userGuildData.guildInfo;

    [Window(eMessageBoxType.GuildRanking)]
    public static SceneObject Build() => Kit.Window<GuildRanking>("길드 랭킹", (window, body) =>
    {
        const float gap = 8f;
        window.rankings = new Inquiry(window);
        Rect top = body.Take(52f);
        float typeWidth = (top.Width - gap) * 0.58f;
        window.selectType = Kit.DropDown(body.Object, top with { Width = typeWidth });
        window.selectType.Changed = index => window.ShowRanking(types[index]);
        window.selectSeason = Kit.DropDown(body.Object, top with { X = top.X + typeWidth + gap, Width = top.Width - typeWidth - gap });
        window.selectSeason.Changed = index => window.GetData(window.shown with { Season = window.seasons[index], Number = 0 });
        window.list = body.List(ListHeight, PersonRow.Pitch);
        window.list.EmptyNote = Locale.Text("랭킹 데이터가 없습니다.");
        window.pager = Kit.Pager(body.Object, body.Take(Pager.Height), by => window.GetData(window.shown with { Number = window.shown.Number + by }));
    }, WindowSize.Tall);

    public void Show()
    {
        int last = Math.Max(0, Array.IndexOf(types, (eGuildBattleType)World.Settings.GetInt(Key, 0)));
        selectType.Fill(types.Select(Util.GetGuildBattleName), last);
        ShowRanking(types[last]);
    }

    /// <summary>The current season of a kind of battle.</summary>
    public void ShowRanking(eGuildBattleType battleType)
    {
        World.Settings.SetInt(Key, (int)battleType);
        int current = DataManager.Instance.commonData.guildBattleInfo.GetCurrentSeasonCount(battleType);
        seasons.Clear();
        for (int season = current; season >= Math.Max(1, current - MostPastSeasons); season--)
            seasons.Add(season);
        selectSeason.Fill(seasons.Select(season => season == current ? Locale.Text("현재 시즌") : $"{Locale.Text("시즌")} {season}"), chosen: 0);
        selectSeason.Object.SetActive(seasons.Count > 1);
        GetData(new Page(battleType, current, Number: 0));
    }

    void GetData(Page page)
    {
        shown = page;
        pager.IsLocked = true;
        list.Clear();
        list.IsLoading = true;
        var request = new RequestGuildRankingClass { guildNo = Own.guildNo, battleType = page.Type, page = page.Number, seasonCount = page.Season };
        rankings.Ask<GuildRankingDataClass>(eServerAPIType.GuildRankingList, request.ToJson(), AddItem, failed: () =>
        {
            list.ShowFailure(() => GetData(page));
            pager.Show(page.Number + 1, pages: 0, hasNext: false);
        });
    }

    void AddItem(GuildRankingDataClass answer)
    {
        GuildRankingInfoClass[] guilds = answer.rankingList ?? [];
        if (guilds.Length == 0 && shown.Number > 0)
        {
            empty = shown;
            GetData(shown with { Number = shown.Number - 1 });
            return;
        }
        list.IsLoading = false;
        pager.Show(shown.Number + 1, pages: 0, hasNext: guilds.Length > 0 && guilds.Length >= answer.paging && shown with { Number = shown.Number + 1 } != empty);
        if (guilds.Length > 0 && answer.myGuildRanking is { ranking: not CommonDefinition.NOT_RANKED } own && Own.guildNo != 0)
            AddRow(own, Own.guildNo, Own.guildMark, Own.guildName);
        foreach (GuildRankingInfoClass guild in guilds)
            if (guild.guildNo != Own.guildNo)
                AddRow(guild, guild.guildNo, guild.guildMark, guild.guildName);
        list.Reposition();
    }

    void AddRow(GuildRankingInfoClass entry, int guildNo, int mark, string? name)
    {
        PersonRow row = PersonRow.BuildGuild(list.Content, list.RowWidth, guildNo, mark, name, entry.ranking);
        row.IsOwn = guildNo == Own.guildNo;
        row.Line = entry.rating.ToNumberFormat();
        row.AddIcon(Util.GetAtlas(eAtlasType.UIIcon), Util.GetRankIcon(entry.rankGrade), () => Util.GetRankName(entry.rankGrade));
    }
}
