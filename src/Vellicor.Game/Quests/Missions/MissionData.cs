using static Vellicor.Game.eMissionID;
using static Vellicor.Game.Reward;
using static Vellicor.Protocol.eAssetType;
using static Vellicor.Protocol.eItemID;
using static Vellicor.Protocol.eItemQuality;

namespace Vellicor.Game;

/// <summary>The beginner's missions of the player. The next one starts when the reward of the current one has been collected.</summary>
public sealed class MissionData
{
    /// <summary>All missions of this main server. Only the servers 1 to 10 have the mission <see cref="FreeGameSpeedUse"/>.</summary>
    public List<MissionInfo> missionList { get; } = [.. AllMissions().Where(mission =>
        mission.missionID != FreeGameSpeedUse || DataManager.IsMainServer1To10)];

    /// <summary>The first mission that isn't finished, or null when all are.</summary>
    public MissionInfo? GetCurrentMission()
    {
        FinishEndMarkerAfterLastMission();
        return FindFirstUnfinished();
    }

    MissionInfo? FindFirstUnfinished() => missionList.Find(mission => !mission.IsDone);

    /// <summary>Finishes the last entry once all missions before it are finished. This entry has no task, so nothing else would finish it.</summary>
    void FinishEndMarkerAfterLastMission()
    {
        MissionInfo? firstUnfinished = FindFirstUnfinished();
        if (firstUnfinished?.missionID == MissionAllClear)
            firstUnfinished.SetDone();
    }

    /// <summary>Remembers that the player has done a mission's task before its turn, so that the mission doesn't ask for the same again.</summary>
    public void RememberEarlyTask(eMissionID missionID)
    {
        // These missions ask for something that must follow an earlier one: to use its reward, which is gear or runes, to place the hero who was bought, and to
        // start quests again after a rebirth.
        bool mustFollowEarlierMission = missionID is AutoEquipItem or RuneEquip or HeroFormation or ReQuestOpen or ReSetQuestAuto;
        if (mustFollowEarlierMission)
            return;
        MissionInfo? mission = missionList.Find(mission => mission.missionID == missionID);
        mission?.wasDoneEarly = true;
    }

    /// <summary>Finishes all missions at once. The rewards that the player hasn't collected are sent by mail.</summary>
    public void SkipAllMissions()
    {
        foreach (MissionInfo mission in missionList)
        {
            if (!mission.getReward)
                Util.SendMail(mission.MailTitle, mission.rewardList);
            mission.SetDone();
        }
    }

    public string ToJson() => Json.Write(missionList);

    /// <summary>
    /// Reads the saved progress. The save may come from another main server. Some servers don't have the mission <see cref="FreeGameSpeedUse"/>,
    /// so the saved list can have one entry more or less than the list of this server.
    /// </summary>
    public void LoadSave(string? data)
    {
        if (string.IsNullOrEmpty(data))
            return;

        List<MissionInfoClass?> savedMissions = [.. Json.Read<MissionInfoClass?[]>(data)];
        const int missionCount = (int)eMissionID.Max;
        bool lacksFreeGameSpeedMission = savedMissions.Count == missionCount - 1;
        if (lacksFreeGameSpeedMission)
            savedMissions.Insert((int)FreeGameSpeedUse, null);

        // Each mission's entry in the save now stands at the index that is the mission's ID, because a missing entry was added above.
        foreach (MissionInfo mission in missionList)
        {
            MissionInfoClass? savedMission = savedMissions.ElementAtOrDefault((int)mission.missionID);
            if (savedMission is null)
                continue;
            mission.completed = savedMission.completed;
            mission.getReward = savedMission.getReward;
            mission.wasDoneEarly = savedMission.wasDoneEarly;
        }
    }

    static MissionInfo[] AllMissions() =>
    [
        new(QuestOpen,        "퀘스트 오픈하기",                     Asset(Silver, 3000)),
        new(SetQuestAuto,     "퀘스트 완료 자동화하기",              Item(Sword, C), Item(Staff, C), Item(Bow, C)),
        new(HeroLevelUp,      "영웅 레벨업하기",                     Item(ClothArmor, C), Item(LeatherArmor, C), Item(ChainArmor, C)),
        new(AutoEquipItem,    "장비 자동 착용하기",                  Item(RareRune1, B), Item(RareRune2, B)),
        new(RuneEquip,        "룬 장착하기",                         Item(Sword, C), Item(Essence, C, 50), Item(eItemID.Panel, C, 30)),
        new(ItemExtract,      "장비 아이템 분해하기",                Item(Metal, C, 20), Item(Fabric, C, 20), Item(Staff, C)),
        new(ItemReinforce,    "장비 아이템 강화하기",                Asset(Gold, 100), Asset(Speed3X, 24)),
        new(StageClear,       "{0} 스테이지 클리어하기",             Asset(Gold, 100), Item(NecklaceDealer, B)),
        new(Rebirth,          "환생하기",                            Asset(Gold, 100), Item(TrinketDealer, B)),
        new(HeroReinforce,    "영웅 강화하기",                       Asset(Gold, 100)),
        new(HeroSkillLevelUp, "영웅 스킬 레벨업하기",                Asset(Gold, 2000), Item(Essence, S, 5), Item(DragonHeart, S, 2)),
        new(HeroPromote,      "영웅 승급하기",                       Asset(Jewel, 200), Item(RingHunter, B)),
        new(HeroPurchase,     "영웅 구매하기",                       Asset(Jewel, 100)),
        new(HeroFormation,    "새 영웅 배치하기",                    Asset(Silver, 5000)),
        new(ReQuestOpen,      "리셋된 퀘스트 다시 오픈하기",         Asset(Silver, 5000)),
        new(ReSetQuestAuto,   "리셋된 퀘스트 완료 자동화 다시 하기", Asset(Jewel, 20)),
        new(HeroAutoLevelUp,  "영웅 레벨업 자동화하기",              Asset(Gold, 1000)),
        new(DungeonClear,     "던전 클리어하기",                     Item(StrangeEgg, B, 10), Item(RingMage, B)),
        new(ArtifactPurchase, "유물 구입하기",                       Asset(Gold, 1000)),
        new(ArtifactAllocate, "유물 배치하기",                       Asset(Gold, 1000)),
        new(FreeGameSpeedUse, "무료 게임 2배속 사용하기",            Asset(Jewel, 20)),
        new(BeginnerPvP,      "초보자 PvP 검색하기",                 Asset(Jewel, 30)),
        new(MissionAllClear,  "모든 미션 클리어",                    Asset(Gold, 1000)),
    ];
}
