using static Vellicor.Protocol.eItemID;
using Kind = Vellicor.Game.eMessageBoxType;

namespace Vellicor.Gallery;

/// <summary>Other players, and what the player is to them.</summary>
static class PeopleScenes
{
    const int Stranger = 20_000_417;

    static readonly string[] names = ["Mr[Frost]", "달빛기사", "Nachtwache", "さくら", "[b]Bold", "Lenka_88", "Đỗ Anh", "Волк"];

    static readonly eItemID[] worn = [Bow, LeatherHat, LeatherArmor, LeatherPants, LeatherShoes, LeatherGlove, NecklaceHunter, TrinketHunter, RingHunter];

    [Scene("people profile own")]
    static void OwnProfile(SceneObject canvas)
    {
        ExampleBag.Show();
        UserSaveData player = DataManager.Instance.userData.userSaveData;
        (player.nickName, player.portraitIndex, player.location, player.realMaxStageLevel) = ("Hannah", 23, "NO", 1284);
        (player.myPvPInfo.totalBattleWin, player.myPvPInfo.totalBattleLose) = (41, 17);
        MessageBoxManager.Instance.Show(null, Kind.ShowUserInfo, player.no);
    }

    [Scene("people profile")]
    static void Profile(SceneObject canvas) => OpenProfile(MakeLeader());

    [Scene("people profile hero")]
    static void ProfileHero(SceneObject canvas)
    {
        UserData leader = MakeLeader();
        OpenProfile(leader).ShowCharacterInfo(leader.userCharacterData.GetAllocatedCharacterList(0)[0]);
    }

    [Scene("people blocked")]
    static void Blocked(SceneObject canvas)
    {
        Play.Start();
        for (int i = 0; i < 3; i++)
            BlockListManager.Instance.AddBlockList(Stranger + i, names[i], portrait: 11 * i + 3);
        MessageBoxManager.Instance.Show(null, Kind.ChatBlockList);
    }

    [Scene("people ranking of stages")]
    static void StageRanking(SceneObject canvas) => OpenRanking(ePvPType.Max, season: 0);

    [Scene("people ranking of a season")]
    static void SeasonRanking(SceneObject canvas) => OpenRanking(ePvPType.Season, season: 7);

    [Scene("people battle log")]
    static void Battles(SceneObject canvas)
    {
        Play.Start();
        OneAnswer.Give(eServerAPIType.BattleLogList, new BattleLogDataClass
        {
            battleLogList = [.. names.Select((name, i) => new BattleLogInfoClass
            {
                pvpType = i % 2 == 0 ? ePvPType.Season : ePvPType.IntermediateDaily, userNo = Stranger + i, nickname = name, portraitIndex = 7 * i + 2,
                result = i % 3 == 1 ? eBattleResult.Lose : eBattleResult.Win, date = $"2026-01-0{5 - i / 3} 1{i}:24:08",
            })],
        });
        MessageBoxManager.Instance.Show(null, Kind.BattleLog);
    }

    [Scene("people respect log")]
    static void Respects(SceneObject canvas)
    {
        Play.Start();
        OneAnswer.Give(eServerAPIType.GetRespectLog, new RespectLogClass
        {
            logList = [.. names.Select((name, i) => new RespectLogInfoClass { userNo = Stranger + i, userNickName = name, portrait = 5 * i + 4, date = $"2026-01-05 1{i}:02:40" })],
        });
        MessageBoxManager.Instance.Show(null, Kind.RespectLog);
    }

    static void OpenRanking(ePvPType slot, int season)
    {
        Play.Start();
        bool isOfStages = slot == ePvPType.Max;
        UserSaveData player = DataManager.Instance.userData.userSaveData;
        (player.nickName, player.portraitIndex) = ("Hannah", 23);
        DataManager.Instance.commonData.pvpInfo.seasonCount[0] = season;
        World.Current.Settings.SetInt($"{DataManager.GetMainServer()}RankingPvPType", isOfStages ? -1 : (int)slot);
        OneAnswer.Give(isOfStages ? eServerAPIType.StageClearRankingList : eServerAPIType.RankingList, new RankingDataClass
        {
            paging = names.Length,
            myRanking = new() { ranking = 12_048, rating = isOfStages ? 1_284 : 1_015, rankGrade = eRankGrade.Gold2 },
            rankingList = [.. names.Select((name, i) => new RankingInfoClass
            {
                userNo = Stranger + i, mainServer = 20, nickName = name, portraitIndex = 7 * i + 2, ranking = i + 1,
                rating = isOfStages ? 231_840 / (i + 1) : 1_385 - 15 * i, rankGrade = i == 0 ? eRankGrade.Challenger : eRankGrade.Master,
            })],
        });
        MessageBoxManager.Instance.Show(null, Kind.Ranking);
    }

    [Scene("people first name and face")]
    static void NameAndFace(SceneObject canvas) => OpenSetting(Kind.SettingUserInfo);

    [Scene("people face")]
    static void Face(SceneObject canvas) => OpenSetting(Kind.SettingUserIcon);

    [Scene("people name")]
    static void Name(SceneObject canvas) => OpenSetting(Kind.SettingNickname);

    [Scene("people name for jewels")]
    static void NameForJewels(SceneObject canvas) => OpenSetting(Kind.SettingNicknamePay);

    internal static void OpenSetting(Kind window)
    {
        Play.Start();
        DataManager.Instance.userData.userSaveData.portraitIndex = 23;
        MessageBoxManager.Instance.Show(null, window);
    }

    static ShowUserInfo OpenProfile(UserData user)
    {
        DataManager.Instance.otherUserData = user;
        MessageBoxManager.Instance.Show(null, Kind.ShowUserInfo, user.GetUserNo(), user.userSaveData.server, eUserInfoType.Normal, true);
        return Window<ShowUserInfo>();
    }

    /// <summary>First of the season, with a full team.</summary>
    static UserData MakeLeader()
    {
        Play.Start();
        var user = new UserData();
        UserSaveData record = user.userSaveData;
        (record.no, record.server, record.nickName, record.portraitIndex, record.location) = (Stranger, 20, "Mr[Frost]", 41, "KR");
        (record.guildNo, record.guildName, record.guildMark) = (12, "Nachtwache", 14);
        (record.currentStageLevel, record.realMaxStageLevel, record.badgeLevel, record.respectCount, record.levelUpPower) =
            (18_212, 24_381, eRankGrade.Challenger, 381, 12);
        foreach (ePvPType type in (ReadOnlySpan<ePvPType>)[ePvPType.Season, ePvPType.Normal, ePvPType.MasterDaily, ePvPType.Max])
        {
            record.SetRanking(type, type switch { ePvPType.Season => 1, ePvPType.Normal => 22, ePvPType.MasterDaily => 3, _ => 14_832 });
            record.SetRankGrade(type, type == ePvPType.Season ? eRankGrade.Challenger : eRankGrade.Gold1);
            record.SetRating(type, type == ePvPType.Max ? record.realMaxStageLevel : 1385);
        }
        (record.myPvPInfo.totalBattleWin, record.myPvPInfo.totalBattleLose) = (2_318, 1_106);
        eUnitPosition place = eUnitPosition.None;
        foreach (UserCharacterInfo hero in user.userCharacterData.GetCharacterList())
            if (place < eUnitPosition.I)
                (hero.purchased, hero.grade, hero.level, hero.reinforceLevel, hero.allPosition) =
                    (true, 5 - (int)place / 3, 1000, 365 - (int)place * 12, ++place);
            else
                hero.allPosition = eUnitPosition.None;
        UserCharacterInfo hunter = user.userCharacterData.GetAllocatedCharacterList(0)[0];
        for (int slot = 0; slot < worn.Length; slot++)
            hunter.EquipItem(ExampleBag.CreateItem(worn[slot], slot % 2 == 0 ? eItemQuality.S : eItemQuality.A, level: 30 + slot), (eEquipSlotType)slot);
        for (int i = 0; i < 6; i++)
            user.userRuneInventoryData.GetItemList().Add(ExampleBag.CreateItem(LegendRune0 + i, eItemQuality.S, 20 - i));
        return user;
    }

    static T Window<T>() where T : Component => MessageBoxManager.Instance.GetCurrentMessageBoxObject()!.GetRequiredComponent<T>();
}
