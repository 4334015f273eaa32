namespace Vellicor.Game;

/// <summary>The quests that bring silver again and again.</summary>
public sealed class QuestData
{
    public List<QuestInfo> questList { get; } =
    [
        //  no. title       seconds  icon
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

    /// <summary>Whether a quest is closed and the previous quest is open, so that the player may open it.</summary>
    public bool CanOpen(QuestInfo quest)
    {
        if (quest.isOpen)
            return false;

        int index = quest.grade - 1;
        return index == 0 || questList[index - 1].isOpen;
    }

    /// <summary>The next quest that can become automatic, which isn't necessarily open yet. Null when all are automatic.</summary>
    public QuestInfo? GetNextAutoQuest() => questList.Find(quest => !quest.isAuto);

    static long Silver => DataManager.Instance.GetAssetAmount(eAssetType.Silver);

    /// <summary>Whether the player can open this quest now.</summary>
    public bool IsOpeningDue(QuestInfo quest) => IsOpeningDue(quest, Silver);

    /// <summary>Whether the player can make the next quest automatic now.</summary>
    public bool IsAutomationDue => CanAutomate(Silver);

    /// <summary>
    /// Whether the player should collect the silver of this quest: he can't open or automate anything now, but could with all waiting silver.
    /// </summary>
    public bool IsCollectingDue(QuestInfo quest) => quest.canGetReward && !CanPayAnything(Silver) && IsAnythingDue;

    /// <summary>Whether the player can open or automate a quest with his silver and the silver that waits to be collected.</summary>
    public bool IsAnythingDue
    {
        get
        {
            IEnumerable<QuestInfo> waitingQuests = questList.Where(quest => quest.canGetReward);
            long silver = waitingQuests.Aggregate(Silver, (sum, quest) => SaturatingMath.Add(sum, quest.GetRewardWithBonuses()));
            return CanPayAnything(silver);
        }
    }

    /// <summary>
    /// Whether the player can open or automate one of the first quests. A rebirth closes all quests, and until he has opened two of them again, hardly any silver
    /// comes in.
    /// </summary>
    public bool IsStartDue => !questList[1].isOpen && IsAnythingDue;

    bool CanPayAnything(long silver) => CanAutomate(silver) || questList.Exists(quest => IsOpeningDue(quest, silver));

    bool IsOpeningDue(QuestInfo quest, long silver) => CanOpen(quest) && silver >= quest.GetOpenPrice();

    bool CanAutomate(long silver)
    {
        QuestInfo? quest = GetNextAutoQuest();
        return quest is not null && quest.isOpen && silver >= quest.GetAutomationPriceInSilver();
    }

    public void Update()
    {
        foreach (QuestInfo quest in questList)
            quest.Update();
    }

    /// <summary>
    /// Closes all quests after a rebirth. If the player owns the artifact "golden fishing needle", the first quest stays open and automatic, and has the level
    /// that the artifact gives it.
    /// </summary>
    public void ResetQuest()
    {
        foreach (QuestInfo quest in questList)
            quest.Reset();
        int levelByArtifact = GetLevelOfFirstQuestByArtifact();
        if (levelByArtifact < 1)
            return;
        QuestInfo firstQuest = questList[0];
        firstQuest.level = levelByArtifact;
        firstQuest.isOpen = true;
        firstQuest.isAuto = true;
    }

    /// <summary>The level that the first quest has after a rebirth, thanks to the artifact "golden fishing needle". 0 if the player doesn't own it.</summary>
    static int GetLevelOfFirstQuestByArtifact()
    {
        const float levelsPerUnitOfEffect = 100f;
        float effect = DataManager.Instance.userData.userArtifactData.GetAbilityValue(eArtifactAbilityType.GoldenFishingNeedle);
        return (int)Util.ToLong(effect * levelsPerUnitOfEffect);
    }

    /// <summary>The silver that all automatic quests bring while the game isn't running for this number of seconds.</summary>
    public long GetTotalOfflineSilver(long seconds)
    {
        Int128 total = 0;
        foreach (QuestInfo quest in questList)
            total += quest.GetOfflineSilver(seconds);
        return long.CreateSaturating(total);
    }

    public string ToJson() => Json.Write(questList);

    public void LoadSave(string? data)
    {
        foreach (var (quest, saved) in SavePart.PairWithSavedRecords<QuestInfo, QuestInfoClass>(data, questList))
        {
            quest.level = saved.level;
            quest.isOpen = saved.isOpen;
            quest.sumTime = saved.sumTime;
            quest.isAuto = saved.isAuto;
        }
    }
}
