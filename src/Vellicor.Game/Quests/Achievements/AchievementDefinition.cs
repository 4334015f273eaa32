/*
 * Works out what an achievement asks for and pays at a given level. Find reads the main server,
 * picks the arm for the achievement, and lets the Create helpers build the record; "with"
 * expressions then add flags or an item. The amounts and some titles are fixed for the level
 * passed in, so a definition is outdated once the level changes. AchievementInfo therefore calls
 * Find again after each claimed reward and reads the count, reward and texts from the new record.
 */
using static Vellicor.Game.eAchievementID;
using static Vellicor.Game.eAtlasType;
using static Vellicor.Protocol.eAssetType;

namespace Vellicor.Game;

/// <summary>Target, reward and texts of an achievement at a level. Some rewards differ between the main servers.</summary>
/// <param name="CountForFirstReward">
/// How often the player must do something for the first reward. Each further reward needs the same number again, unless <see cref="CountGrows"/>.
/// </param>
sealed record AchievementDefinition(string Title, int CountForFirstReward, eAssetType RewardAssetType, long RewardAmount, eAtlasType Atlas, string Icon)
{
    /// <summary>Whether the achievement's level rises with each reward that the player claims.</summary>
    public bool IsLevelled { get; private init; }

    /// <summary>Whether the needed count grows with the level.</summary>
    public bool CountGrows { get; private init; }

    /// <summary>Whether one touch claims all waiting rewards.</summary>
    public bool ClaimsAllAtOnce { get; private init; }

    /// <summary>
    /// Set only for HellClearBossStage, which pays items. The others keep the default value, which
    /// AchievementInfo copies into their rewards too.
    /// </summary>
    public eItemID RewardItemID { get; private init; }

    /// <summary>Returns the definition of an achievement at a level, or null for achievements of older versions, which have no rewards.</summary>
    public static AchievementDefinition? Find(eAchievementID id, int level)
    {
        int server = DataManager.GetMainServer();
        bool isFirstServer = server == 1;
        // Servers 1 and 20 pay for every 10 stages, the others for every 20. A count of 40 thus
        // gives 4 × 30 = 120 jewels on server 1, 4 × 5 = 20 on server 20, and 2 × 10 = 20
        // elsewhere.
        int stagesPerReward = server is 1 or 20 ? 10 : 20;
        long jewelsForStages = server switch { 1 => 30, 20 => 5, _ => 10 };

        // An id without an arm gives null. AchievementInfo then reports a needed count of 0, which
        // CanClaim rejects.
        return id switch
        {
            ClearStage                  => WithClaimAll(CreateSimple("새 스테이지 클리어", stagesPerReward, Jewel, jewelsForStages, SpellIcon2, "sk_n09")),
            RebirthCount                => WithClaimAll(CreateSimple("무한 환생", 3, Gold, 200, SpellIcon2, "s_028")),
            TeamMember                  => CreateSimple("보석으로 영웅 구입", 1, Jewel, 100, SpellIcon2, "s_055"),
            ArtifactList                => CreateSimple("유물 추가", 1, Jewel, isFirstServer ? 300 : 100, SpellIcon2, "s_077"),
            eAchievementID.RebirthPoint => WithClaimAll(CreateSimple("환생 포인트 누적량", 100, Gold, 25L * level, UIIcon, "rebirth_point") with { IsLevelled = true, CountGrows = true }),
            NormalPvPWin                => CreateSimple("PvP 승리", 10, Gold, 1000, UIIcon, "pvp_mark_02"),
            ClearDungeon                => CreateSimple("대전 > 던전 클리어", 5, isFirstServer ? Jewel : Gold, isFirstServer ? 50 : 2000, SpellIcon2, "7"),
            ClearBossStage              => CreateForBosses(eStageMode.Forest, level, Jewel, GetJewelsForForestBoss(server, level), "foresticon"),
            IceKingdomClearBossStage    => CreateForBosses(eStageMode.IceKingdom, level, HonorPoint, Math.Clamp(2L * level + 5, 0, isFirstServer ? 100 : 30), "iceicon"),
            HellClearBossStage          => CreateForBosses(eStageMode.Hellfire, level, Item, isFirstServer ? Math.Clamp(level / 4 + 5, 0, 20) : Math.Clamp(level / 5 + 1, 0, 5), "hellicon")
                                               with { RewardItemID = eItemID.DarkStone },
            IslandOccupation            => CreateWithLevels(Phrase.WithNote(Locale.Text("자원섬 점령"), Phrase.Level(level)), Jewel, 100L * level + 100, Island, $"island_0{Math.Max(level, 1)}"),
            IncreaseLimitReinforceLevel => CreateWithLevels(Phrase.NameAndValue(Locale.Text("S급 아이템 강화 한계 레벨"), Phrase.Level(UserData.GetLimitOfStep(level))), Jewel, 100L * level, SpellIcon2, "y_01"),
            ReinforceCQuality           => CreateForReinforcing("C", 900 + 100L * level, "sword1"),
            ReinforceBQuality           => CreateForReinforcing("B", 1800 + 200L * level, "sword2"),
            ReinforceAQuality           => CreateForReinforcing("A", 2700 + 300L * level, "sword3"),
            ReinforceSQuality           => CreateForReinforcing("S", 4700 + 300L * level, "sword4"),
            _ => null,
        };
    }

    /// <summary>
    /// The amount rises with the level up to a cap. Server 1 pays 1,400 at level 10 and reaches
    /// 70,000 at level 696; server 20 reaches 50,000 at level 992. The long factors keep the
    /// product from overflowing at high levels.
    /// </summary>
    static long GetJewelsForForestBoss(int server, int level) => server switch
    {
        1 => Math.Clamp(100L * level + 400, 0, 70_000),
        20 => Math.Clamp(50L * level + 400, 0, 50_000),
        _ => 100,
    };

    /// <summary>
    /// Takes an untranslated title and translates it here. The level flags stay false, so each
    /// reward needs the same count and claiming doesn't raise the level.
    /// </summary>
    static AchievementDefinition CreateSimple(string title, int countPerReward, eAssetType reward, long amount, eAtlasType atlas, string icon) =>
        new(Locale.Text(title), countPerReward, reward, amount, atlas, icon);

    /// <summary>
    /// Lets AchievementInfo.Claim repeat while the count suffices. With RebirthPoint at level 1 and
    /// a count of 350, it takes 100 for 25 gold, then 200 for 50 gold. The remaining 50 is below
    /// the 300 for level 3, so the sum is 75 gold.
    /// </summary>
    static AchievementDefinition WithClaimAll(AchievementDefinition achievement) => achievement with { ClaimsAllAtOnce = true };

    /// <summary>
    /// Expects a finished title, unlike CreateSimple, because these titles are put together from
    /// translated parts. The needed count is 1 unless CountGrows is set.
    /// </summary>
    static AchievementDefinition CreateWithLevels(string title, eAssetType reward, long amount, eAtlasType atlas, string icon) =>
        new(title, 1, reward, amount, atlas, icon) { IsLevelled = true };

    /// <summary>
    /// The title names the boss stage, level × StagesPerBoss. The cast to long comes before the
    /// multiplication so that a high level can't overflow.
    /// </summary>
    static AchievementDefinition CreateForBosses(eStageMode ladder, int level, eAssetType reward, long amount, string icon) =>
        CreateWithLevels(Phrase.WithNote(Locale.Text("{0} 스테이지 클리어", ((long)level * UnitManager.StagesPerBoss).ToNumberFormat()), Util.GetLadderTitle(ladder)),
            reward, amount, UIIcon, icon);

    /// <summary>
    /// With a base count of 1 and CountGrows, the needed count equals the level: level 4 asks for
    /// 4.
    /// </summary>
    static AchievementDefinition CreateForReinforcing(string quality, long gold, string icon) =>
        CreateWithLevels(Locale.Text("{0}급 아이템 강화", quality), Gold, gold, ItemIcon, icon) with { CountGrows = true };
}
