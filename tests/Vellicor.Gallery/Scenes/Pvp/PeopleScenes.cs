using static Vellicor.Protocol.eItemID;

namespace Vellicor.Gallery;

/// <summary>The profiles of players, the lists in which other players appear, and the windows for the player's own name and portrait.</summary>
static class PeopleScenes
{
    /// <summary>The number of the first of the <see cref="otherPlayerNames"/>. Those of the others follow.</summary>
    const int FirstUserNo = 20_000_417;

    const int OwnPortrait = 23;

    /// <summary>Two names contain markup. It must be visible, because players choose their names.</summary>
    static readonly string[] otherPlayerNames = ["Mr[Frost]", "달빛기사", "Nachtwache", "さくら", "[b]Bold", "Lenka_88", "Đỗ Anh", "Волк"];

    /// <summary>What an archer wears, in the order of the equipment slots.</summary>
    static readonly eItemID[] archerEquipment =
        [Bow, LeatherHat, LeatherArmor, LeatherPants, LeatherShoes, LeatherGlove, NecklaceHunter, TrinketHunter, RingHunter];

    static UserSaveData Player => DataManager.Instance.userData.userSaveData;

    [Scene("people profile own")]
    static void OwnProfile(SceneObject canvas)
    {
        ExampleBag.Show();
        Player.nickName = "Hannah";
        Player.portraitIndex = OwnPortrait;
        Player.location = "NO";
        Player.realMaxStageLevel = ExampleGame.UsualStage;
        Player.myPvPInfo.totalBattleWin = 41;
        Player.myPvPInfo.totalBattleLose = 17;
        WindowManager.Instance.Show(null, eWindowType.PlayerProfile, Player.no);
    }

    [Scene("people profile")]
    static void Profile(SceneObject canvas)
    {
        ExampleGame.Start();
        OpenProfile(CreateSeasonLeader());
    }

    [Scene("people profile hero")]
    static void HeroInProfile(SceneObject canvas)
    {
        ExampleGame.Start();
        UserData leader = CreateSeasonLeader();
        PlayerProfile profile = OpenProfile(leader);
        profile.ShowHeroPage(GetParty(leader)[0]);
    }

    [Scene("people blocked")]
    static void BlockedPlayers(SceneObject canvas)
    {
        const int blockedCount = 3;
        ExampleGame.Start();
        for (int i = 0; i < blockedCount; i++)
            BlockListManager.Instance.Block(FirstUserNo + i, otherPlayerNames[i], portrait: 11 * i + 3);
        WindowManager.Instance.Show(null, eWindowType.ChatBlockList);
    }

    [Scene("people ranking of stages")]
    static void StageRanking(SceneObject canvas)
    {
        const int stageRanking = -1;
        ExampleGame.Start();
        OpenRanking(stageRanking, eServerAPIType.StageClearRankingList, ownRating: 1284, rank => 231_840 / rank);
    }

    [Scene("people ranking of a season")]
    static void SeasonRanking(SceneObject canvas)
    {
        const int season = 7;
        ExampleGame.Start();
        DataManager.Instance.commonData.pvpInfo.seasonCount[0] = season;
        OpenRanking((int)ePvPType.Season, eServerAPIType.RankingList, ownRating: 1015, rank => 1400 - 15 * rank);
    }

    [Scene("people battle log")]
    static void BattleLog(SceneObject canvas)
    {
        ExampleGame.Start();
        OneAnswer.Give(eServerAPIType.BattleLogList, new BattleLogDataClass
        {
            battleLogList = [.. otherPlayerNames.Select(CreateBattle)],
        });
        WindowManager.Instance.Show(null, eWindowType.BattleLog);

        static BattleLogInfoClass CreateBattle(string opponentName, int index)
        {
            int day = 5 - index / 3;
            int hour = 10 + index;
            return new BattleLogInfoClass
            {
                pvpType = index % 2 == 0 ? ePvPType.Season : ePvPType.IntermediateDaily,
                userNo = FirstUserNo + index,
                nickname = opponentName,
                portraitIndex = 7 * index + 2,
                result = index % 3 == 1 ? eBattleResult.Lose : eBattleResult.Win,
                date = $"2026-01-{day:00} {hour}:24:08",
            };
        }
    }

    /// <summary>The players who have shown the player their respect.</summary>
    [Scene("people respect log")]
    static void RespectLog(SceneObject canvas)
    {
        ExampleGame.Start();
        OneAnswer.Give(eServerAPIType.GetRespectLog, new RespectLogClass
        {
            logList = [.. otherPlayerNames.Select(CreateEntry)],
        });
        WindowManager.Instance.Show(null, eWindowType.RespectLog);

        static RespectLogInfoClass CreateEntry(string playerName, int index) => new()
        {
            userNo = FirstUserNo + index,
            userNickName = playerName,
            portrait = 5 * index + 4,
            date = $"2026-01-05 {10 + index}:02:40",
        };
    }

    [Scene("people first name and face")]
    static void FirstNameAndPortrait(SceneObject canvas) => OpenForPlayerWithPortrait(eWindowType.SettingUserInfo);

    [Scene("people face")]
    static void PortraitChoice(SceneObject canvas) => OpenForPlayerWithPortrait(eWindowType.SettingUserIcon);

    [Scene("people name")]
    static void NewName(SceneObject canvas) => OpenForPlayerWithPortrait(eWindowType.SettingNickname);

    [Scene("people name for jewels")]
    static void NewNameForJewels(SceneObject canvas) => OpenForPlayerWithPortrait(eWindowType.SettingNicknamePay);

    /// <summary>Opens a window that needs no values, for a player who has chosen a portrait.</summary>
    internal static void OpenForPlayerWithPortrait(eWindowType window)
    {
        ExampleGame.Start();
        Player.portraitIndex = OwnPortrait;
        WindowManager.Instance.Show(null, window);
    }

    /// <summary>Opens the window with the rankings.</summary>
    /// <param name="kind">A member of <see cref="ePvPType"/>, or -1 for the ranking by cleared stages.</param>
    /// <param name="request">The request with which the window loads this ranking.</param>
    /// <param name="getRating">Returns the rating or the stage of the player with a certain rank, from 1.</param>
    static void OpenRanking(int kind, eServerAPIType request, int ownRating, Func<int, int> getRating)
    {
        Player.nickName = "Hannah";
        Player.portraitIndex = OwnPortrait;
        OneAnswer.Give(request, new RankingDataClass
        {
            paging = otherPlayerNames.Length,
            myRanking = new() { ranking = 12_048, rating = ownRating, rankGrade = eRankGrade.Gold2 },
            rankingList = [.. otherPlayerNames.Select(CreateEntry)],
        });

        // The window begins with the ranking that the player has seen last.
        World.Current.Settings.SetInt($"{DataManager.GetMainServer()}RankingPvPType", kind);
        WindowManager.Instance.Show(null, eWindowType.Ranking);

        RankingInfoClass CreateEntry(string playerName, int index)
        {
            int rank = index + 1;
            return new RankingInfoClass
            {
                userNo = FirstUserNo + index,
                mainServer = 20,
                nickName = playerName,
                portraitIndex = 7 * index + 2,
                ranking = rank,
                rating = getRating(rank),
                rankGrade = rank == 1 ? eRankGrade.Challenger : eRankGrade.Master,
            };
        }
    }

    static PlayerProfile OpenProfile(UserData user)
    {
        // The window shows the opponent of the last battle without asking the server.
        const bool showsTeamOfLastBattle = true;
        DataManager.Instance.otherUserData = user;
        WindowManager.Instance.Show(null, eWindowType.PlayerProfile,
            user.GetUserNo(), user.userSaveData.server, eUserInfoType.Normal, showsTeamOfLastBattle);
        return TopWindow.Get<PlayerProfile>();
    }

    /// <summary>Creates another player, who is the first of the season and has a full party.</summary>
    static UserData CreateSeasonLeader()
    {
        var leader = new UserData();
        UserSaveData save = leader.userSaveData;
        save.no = FirstUserNo;
        save.server = 20;
        save.nickName = "Mr[Frost]";
        save.portraitIndex = 41;
        save.location = "KR";
        save.guildNo = 12;
        save.guildName = "Nachtwache";
        save.guildMark = 14;
        save.currentStageLevel = 18_212;
        save.realMaxStageLevel = 24_381;
        save.badgeLevel = eRankGrade.Challenger;
        save.respectCount = 381;
        save.levelUpPower = 12;
        save.myPvPInfo.totalBattleWin = 2318;
        save.myPvPInfo.totalBattleLose = 1106;
        SetRanks(save);

        FillParty(leader);
        Hero archer = GetParty(leader)[0];
        for (int slot = 0; slot < archerEquipment.Length; slot++)
        {
            eItemQuality quality = slot % 2 == 0 ? eItemQuality.S : eItemQuality.A;
            archer.EquipItem(ExampleBag.CreateItem(archerEquipment[slot], quality, level: 30 + slot), (eEquipSlotType)slot);
        }

        const int runeCount = 6;
        for (int i = 0; i < runeCount; i++)
            leader.userRuneInventoryData.GetItemList().Add(ExampleBag.CreateItem(LegendRune0 + i, eItemQuality.S, level: 20 - i));
        return leader;
    }

    static void SetRanks(UserSaveData save)
    {
        // Saves use this member for the rank by cleared stages.
        const ePvPType clearedStages = ePvPType.Max;
        (ePvPType Type, int Rank, eRankGrade Grade, int Rating)[] ranks =
        [
            (ePvPType.Season, 1, eRankGrade.Challenger, 1385),
            (ePvPType.Normal, 22, eRankGrade.Gold1, 1385),
            (ePvPType.MasterDaily, 3, eRankGrade.Gold1, 1385),
            (clearedStages, 14_832, eRankGrade.Gold1, save.realMaxStageLevel),
        ];
        foreach (var (type, rank, grade, rating) in ranks)
        {
            save.SetRanking(type, rank);
            save.SetRankGrade(type, grade);
            save.SetRating(type, rating);
        }
    }

    /// <summary>Lets the first nine heroes fight, each of them a bit weaker than the one before.</summary>
    static void FillParty(UserData user)
    {
        const int partySize = 9;
        List<Hero> heroes = user.heroData.GetHeroList();
        foreach (Hero hero in heroes)
            hero.allPosition = eUnitPosition.None;
        for (int i = 0; i < partySize; i++)
        {
            Hero hero = heroes[i];
            hero.purchased = true;
            hero.allPosition = eUnitPosition.A + i;
            hero.level = 1000;
            hero.reinforceLevel = 365 - 12 * i;
            hero.grade = 5 - i / 3;
        }
    }

    static List<Hero> GetParty(UserData user) => user.heroData.GetAllocatedHeroList(Formation.InUse);
}
