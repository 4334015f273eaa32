using Roveru77;

namespace Vellicor.Gallery;

/// <summary>The guild's home and its windows.</summary>
static class GuildScenes
{
    static readonly string[] names =
        ["Sandra", "별빛기사", "Morgenröte", "Kestrel", "달토끼", "Ironheart", "Лесной Волк", "しろくま", "Mabel", "폭풍검객", "Tomasz", "Odile", "봄날", "Brumm", "Ravenna", "구름빵", "Pip", "Halvard", "새벽별", "Zed"];

    static readonly eUnitID[] heroes =
    [
        eUnitID.GrandKnight, eUnitID.Champion, eUnitID.Ranger, eUnitID.Archmagef, eUnitID.Fencer, eUnitID.Lord, eUnitID.Prophetess, eUnitID.Hunteress, eUnitID.Master, eUnitID.Blizzard,
        eUnitID.Horseman, eUnitID.NightBlade, eUnitID.Redmage, eUnitID.Sentry, eUnitID.Elfranger, eUnitID.Highlord, eUnitID.Seeress, eUnitID.Blackknight, eUnitID.Icefairy, eUnitID.Marksman,
    ];

    static readonly string[] countries = ["kr", "kr", "de", "us", "kr", "gb", "ru", "jp", "us", "kr"];

    [Scene("guild home")]
    static void Home(SceneObject canvas) => Enter(members: 20, eGuildMenu.Main);

    [Scene("guild home, newly founded")]
    static void NewHome(SceneObject canvas) => Enter(members: 4, eGuildMenu.Main);

    /// <summary>The player stands in the home of a guild that he leads.</summary>
    public static void Enter(int members, eGuildMenu tab)
    {
        Found(members);
        MainMenu.Instance.ShowMenu(eMainManu.WorldMap, reload: false);
        WorldMap.Instance.EnterGuild((int)tab);
    }

    public static UserGuildData Found(int members)
    {
        Play.Start();
        DataManager.Instance.userData.userSaveData.nickName = names[0];
        UserGuildData guild = DataManager.Instance.userData.userGuildData;
        guild.UpdateGuildInfo(new UserGuildInfo
        {
            guildNo = 20_501,
            guildMark = 10,
            guildName = "Lantern Oak",
            guildWelcome = "Everyone is welcome!",
            guildMessage = "이번 주도 화이팅! 매일 출석과 길드전을 잊지 마세요.",
            guildMasterNo = 1,
            guildExperience = 2050,
            guildPoint = 1430,
            joinOrCreateTime = Util.Now(),
            guildMemerList = Members(members),
            eliteSquad = [1, 1002, 1003, 1004],
            battleTicketCount = 5,
        });
        return guild;
    }

    public static GuildUserInfo[] Members(int count) => [.. Enumerable.Range(0, count).Select(i => new GuildUserInfo
    {
        index = i,
        userNo = i == 0 ? 1 : 1001 + i,
        userNickName = names[i],
        portraitIndex = 1 + i * 7 % 50,
        representationHeroID = heroes[i],
        location = countries[i % countries.Length],
        realMaxClearStage = 1284 - 37 * i,
        totalResearchTime = 40 - i,
        lastSaveTime = Util.GetAddSecTime(Util.Now(), -i * i * 240),
    })];
}
