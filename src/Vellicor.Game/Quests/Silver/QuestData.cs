namespace Vellicor.Game;

/// <summary>The player's steady source of silver.</summary>
public sealed class QuestData
{
    public List<QuestInfo> questList { get; } =
    [
        //  title              seconds  icon
        new(1,  "낚시 바늘 손질",    1,  "s_062"),
        new(2,  "얼음 자르기",       5,  "sk_n06"),
        new(3,  "덫 설치하기",      10,  "s_031"),
        new(4,  "무기 손질",        30,  "s_004"),
        new(5,  "벌 쫓아내기",      60,  "J_02"),
        new(6,  "어인 처치",       120,  "ff_03"),
        new(7,  "전투 훈련하기",    180,  "rmn09"),
        new(8,  "활 쏘기 연습",     240,  "s_143"),
        new(9,  "늑대 사냥",       500,  "s_058"),
        new(10, "과일 심기",         3,  "sk_f_10"),
        new(11, "열쇠 만들기",      10,  "s_142"),
    ];

    /// <summary>Quests open one after the other.</summary>
    public bool CanOpen(QuestInfo quest) => !quest.isOpen && (quest.grade == 1 || questList[quest.grade - 2].isOpen);

    /// <summary>The quest that can be made automatic next, once it is open; null when all are.</summary>
    public QuestInfo? GetNextAutoQuest() => questList.Find(quest => !quest.isAuto);

    static long Silver => DataManager.Instance.GetAssetAmount(eAssetType.Silver);

    /// <summary>The player's silver opens it.</summary>
    public bool IsOpeningDue(QuestInfo quest) => IsOpeningDue(quest, Silver);

    /// <summary>The player's silver lets the next one run by itself.</summary>
    public bool IsAutomationDue => CanAutomate(Silver);

    /// <summary>Its silver waits for a touch, and the player lacks it for one or the other.</summary>
    public bool IsCollectingDue(QuestInfo quest) => quest.canGetReward && !IsAnyDue(Silver) && IsAnythingDue;

    /// <summary>Also with the silver that waits.</summary>
    public bool IsAnythingDue => IsAnyDue(questList.Where(quest => quest.canGetReward).Aggregate(Silver, (sum, quest) => SaturatingMath.Add(sum, quest.GetGainAmount())));

    bool IsAnyDue(long silver) => CanAutomate(silver) || questList.Exists(quest => IsOpeningDue(quest, silver));

    bool IsOpeningDue(QuestInfo quest, long silver) => CanOpen(quest) && silver >= quest.GetQuestOpenAmount();

    bool CanAutomate(long silver) => GetNextAutoQuest() is { isOpen: true } next && silver >= next.GetAutoQuestSilverAmount();

    public void Update()
    {
        foreach (QuestInfo quest in questList)
            quest.Update();
    }

    /// <summary>A rebirth starts over, but an artifact may keep the first quest going.</summary>
    public void ResetQuest()
    {
        foreach (QuestInfo quest in questList)
            quest.Reset();
        int level = (int)Util.ToLong(DataManager.Instance.userData.userArtifactData.GetAbilityValue(eArtifactAbilityType.GoldenFishingNeedle) * 100f);
        if (level >= 1)
            (questList[0].level, questList[0].isOpen, questList[0].isAuto) = (level, true, true);
    }

    public long GetTotalOfflineSilver(long totalSec)
    {
        Int128 total = 0;
        foreach (QuestInfo quest in questList)
            total += quest.GetOfflineSilver(totalSec);
        return long.CreateSaturating(total);
    }

    public string ToJson() => Json.Write(questList);

    public void SetData(string? data)
    {
        foreach (var (quest, saved) in SavePart.Rows<QuestInfo, QuestInfoClass>(data, questList))
            (quest.level, quest.isOpen, quest.sumTime, quest.isAuto) = (saved.level, saved.isOpen, saved.sumTime, saved.isAuto);
    }
}
