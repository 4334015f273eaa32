/*
 * Works out the target, reward, title and icon of an achievement for one level and the player's
 * main server. Find picks the entry by id, and small helpers build the common shapes: fixed,
 * levelled, boss and reinforcing. A row holds finished values for the level it was made for, so
 * ArchivementInfo fetches a new one when the level changes. It also multiplies the target by the
 * level where CountGrows is set.
 */
using static Vellicor.Game.eArchivementID;
using static Vellicor.Game.eAtlasType;
using static Vellicor.Protocol.eAssetType;

namespace Vellicor.Game;

/// <summary>What an achievement asks for and pays at a level. The main servers 1 and 20 pay more for some.</summary>
sealed record ArchivementRow(string Title, int MaxCountPerLevel, eAssetType RewardAssetType, long RewardAmount, eAtlasType Atlas, string Icon)
{
    /// <summary>A claim raises the level.</summary>
    public bool IsLevelled { get; private init; }

    /// <summary>Each level asks for as much again.</summary>
    public bool CountGrows { get; private init; }

    /// <summary>One touch takes all claims that wait.</summary>
    public bool CanGetOneButton { get; private init; }

    /// <summary>
    /// Keeps its default unless the reward is an item, as for the bosses of Hellfire.
    /// </summary>
    public eItemID RewardItemID { get; private init; }

    /// <summary>Null for those that only older clients counted: they are neither shown nor paid.</summary>
    public static ArchivementRow? Find(eArchivementID id, int level)
    {
        int server = DataManager.GetMainServer();
        bool isFirst = server == 1;
        // Amounts grow with the level up to a cap, and some divisions drop the remainder. At level
        // 10 a Hellfire boss pays 10 / 4 + 5 = 7 stones on server 1 and 10 / 5 + 1 = 3 elsewhere.
        // RebirthPoint at level 3 needs 3 * 100 points and pays 75 gold.
        return id switch
        {
            ClearStage                  => AllAtOnce(Plain("스테이지 클리어", server is 1 or 20 ? 10 : 20, Jewel, server switch { 1 => 30, 20 => 5, _ => 10 }, SpellIcon2, "sk_n09")),
            RebirthCount                => AllAtOnce(Plain("무한 환생", 3, Gold, 200, SpellIcon2, "s_028")),
            TeamMember                  => Plain("영웅 구입", 1, Jewel, 100, SpellIcon2, "s_055"),
            ArtifactList                => Plain("유물 추가", 1, Jewel, isFirst ? 300 : 100, SpellIcon2, "s_077"),
            eArchivementID.RebirthPoint => AllAtOnce(Plain("환생 포인트 누적량", 100, Gold, 25L * level, UIIcon, "rebirth_point") with { IsLevelled = true, CountGrows = true }),
            NormalPvPWin                => Plain("PvP 승리", 10, Gold, 1000, UIIcon, "pvp_mark_02"),
            ClearDungeon                => Plain("던젼 클리어", 5, isFirst ? Jewel : Gold, isFirst ? 50 : 2000, SpellIcon2, "7"),
            ClearBossStage              => Boss(eStageMode.Forest, level, Jewel, ForestJewels(server, level), "foresticon"),
            IceKingdomClearBossStage    => Boss(eStageMode.IceKingdom, level, HonorPoint, Math.Clamp(2L * level + 5, 0, isFirst ? 100 : 30), "iceicon"),
            HellClearBossStage          => Boss(eStageMode.Hellfire, level, Item, isFirst ? Math.Clamp(level / 4 + 5, 0, 20) : Math.Clamp(level / 5 + 1, 0, 5), "hellicon")
                                               with { RewardItemID = eItemID.DarkStone },
            IslandOccupation            => Levelled(Phrase.WithNote(Locale.Text("자원섬 점령"), Phrase.Level(level)), Jewel, 100L * level + 100, Island, $"island_0{Math.Max(level, 1)}"),
            IncreaseLimitReinforceLevel => Levelled(Phrase.NameAndValue(Locale.Text("S급 아이템 강화 한계 레벨"), Phrase.Level(UserData.GetLimitOfStep(level))), Jewel, 100L * level, SpellIcon2, "y_01"),
            ReinforceCQuality           => Reinforcing("C", 900 + 100L * level, "sword1"),
            ReinforceBQuality           => Reinforcing("B", 1800 + 200L * level, "sword2"),
            ReinforceAQuality           => Reinforcing("A", 2700 + 300L * level, "sword3"),
            ReinforceSQuality           => Reinforcing("S", 4700 + 300L * level, "sword4"),
            _ => null,
        };
    }

    /// <summary>
    /// Level 10 pays 1400 on server 1 and 900 on server 20. The caps are reached at levels 696 and
    /// 992. Elsewhere the level doesn't matter.
    /// </summary>
    static long ForestJewels(int server, int level) => server switch
    {
        1 => Math.Clamp(100L * level + 400, 0, 70_000),
        20 => Math.Clamp(50L * level + 400, 0, 50_000),
        _ => 100,
    };

    /// <summary>
    /// Translates the title itself, so callers pass the source text. Target and level stay the same
    /// after a claim.
    /// </summary>
    static ArchivementRow Plain(string title, int maxCountPerLevel, eAssetType reward, long amount, eAtlasType atlas, string icon) =>
        new(Locale.Text(title), maxCountPerLevel, reward, amount, atlas, icon);

    /// <summary>
    /// DoClaim then repeats until the count no longer suffices: 35 stages at 10 each give three
    /// claims and leave 5.
    /// </summary>
    static ArchivementRow AllAtOnce(ArchivementRow row) => row with { CanGetOneButton = true };

    /// <summary>
    /// Expects a finished title, since most callers put the level into it. The target of 1 means
    /// that each count is worth one level.
    /// </summary>
    static ArchivementRow Levelled(string title, eAssetType reward, long amount, eAtlasType atlas, string icon) =>
        new(title, 1, reward, amount, atlas, icon) { IsLevelled = true };

    /// <summary>
    /// The title names the stage of the boss, level times StagesPerBoss, multiplied as long so that
    /// a high level can't overflow.
    /// </summary>
    static ArchivementRow Boss(eStageMode mode, int level, eAssetType reward, long amount, string icon) =>
        Levelled(Phrase.WithNote(Locale.Text("{0} 스테이지 클리어", ((long)level * UnitManager.StagesPerBoss).ToNumberFormat()), Util.GetStageModeTitle(mode)),
            reward, amount, UIIcon, icon);

    /// <summary>
    /// CountGrows makes the target equal to the level. For quality C, level 3 takes 3 off the count
    /// and pays 900 + 300 = 1200 gold.
    /// </summary>
    static ArchivementRow Reinforcing(string quality, long gold, string icon) =>
        Levelled(Locale.Text("{0}급 아이템 강화", quality), Gold, gold, ItemIcon, icon) with { CountGrows = true };
}
