/*
 * Keeps the progress of both kinds of achievement and turns it into save text and back. The
 * entries own their levels, counts and claims; this class finds an entry by its id, passes news on
 * to it and restores saved values. LoadSave splits the text, pairs the saved records with the
 * existing entries and copies the values into them, so the entries stay the same objects. The
 * highest stages in the user data must be in place before that, because they limit the levels of
 * the boss achievements.
 */
using static Vellicor.Game.Reward;
using static Vellicor.Protocol.eAssetType;
using static Vellicor.Protocol.eItemID;
using static Vellicor.Protocol.eItemQuality;

namespace Vellicor.Game;

/// <summary>The player's achievements: long-term goals, and rewards for stages of the Forest.</summary>
public sealed class ArchivementData
{
    /// <summary>
    /// The position of an entry equals the number of its id, from 0 to Max - 1. Find relies on
    /// this, so the list must not be sorted or filtered.
    /// </summary>
    public List<ArchivementInfo> normalArchivementList { get; } =
        [.. Enumerable.Range(0, (int)eArchivementID.Max).Select(id => new ArchivementInfo((eArchivementID)id))];

    public List<StageClearArchivementInfo> stageClearArchivementList { get; } =
    [
        new(50,     Item(Sword, A)),
        new(100,    Item(Bow, A)),
        new(300,    Item(Staff, A)),
        new(500,    Asset(Jewel, 100)),
        new(1000,   Asset(Jewel, 100)),
        new(1100,   Item(Sword, S)),
        new(1200,   Item(Bow, S)),
        new(1300,   Item(Staff, S)),
        new(1500,   Asset(Jewel, 300)),
        new(2000,   Item(BlessingJewel, A, 20)),
        new(3000,   Item(BlessingJewel, A, 30)),
        new(4000,   Item(BlessingJewel, A, 40)),
        new(5000,   Item(BlessingJewel, A, 50)),
        new(6000,   Asset(Jewel, 500)),
        new(7000,   Asset(Jewel, 500)),
        new(8000,   Asset(Jewel, 500)),
        new(9000,   Asset(Jewel, 500)),
        new(10_000, Asset(Jewel, 1000)),
        new(15_000, Asset(Jewel, 1000)),
        new(20_000, Asset(Jewel, 1000)),
        new(30_000, Asset(Jewel, 1000)),
        new(40_000, Asset(Jewel, 1000)),
        new(50_000, Asset(Jewel, 1000)),
    ];

    /// <summary>Whether the player should claim the reward of any achievement or stage.</summary>
    public bool HasMark() => Archivement2.VisibleArchivements.Any(entry => entry.HasMark) || stageClearArchivementList.Exists(entry => entry.HasMark);

    /// <summary>
    /// For IslandOccupation and IncreaseLimitReinforceLevel the number is the level reached, not an
    /// amount to add. At level 2 with a count of 1, news of 5 set the count to 5 - 2 + 1 = 4, one
    /// claim each for levels 2 to 5. Lower news than 3 would be ignored there.
    /// </summary>
    public void IncreaseCount(eArchivementID archivement, long increseCount) => Find(archivement)?.IncreaseCount(increseCount);
    public long GetAccumulateCount(eArchivementID archivement) => Find(archivement)?.accumulateCount ?? 0;
    public int GetLevel(eArchivementID archivement) => Find(archivement)?.level ?? 0;

    /// <summary>Both lists as JSON, separated by "|".</summary>
    public string ToJson() => $"{Json.Write(normalArchivementList)}|{Json.Write(stageClearArchivementList)}";

    /// <summary>Reads both lists. Older saves contain only the first one.</summary>
    public void LoadSave(string? data)
    {
        // Missing data gives no parts and an older save gives one, and ElementAtOrDefault then
        // returns null instead of throwing. Neither JSON text may contain a "|", or the parts
        // would shift.
        string[] savedLists = data?.Split('|') ?? [];
        LoadArchivements(savedLists.ElementAtOrDefault(0));
        LoadClaimedStages(savedLists.ElementAtOrDefault(1));
    }

    void LoadArchivements(string? savedList)
    {
        foreach (var (archivement, saved) in SavePart.PairWithSavedRecords<ArchivementInfo, ArchivementInfoClass>(savedList, normalArchivementList))
            LoadArchivement(archivement, saved);
    }

    void LoadClaimedStages(string? savedList)
    {
        foreach (var (stage, saved) in SavePart.PairWithSavedRecords<StageClearArchivementInfo, StageClearArchivementInfoClass>(savedList, stageClearArchivementList))
            stage.claimed = saved.claimed;
    }

    static void LoadArchivement(ArchivementInfo archivement, ArchivementInfoClass saved)
    {
        // Unlisted achievements ignore the save and keep the values they have.
        if (!archivement.IsListed)
            return;
        // The level must be set before UpdateInfo, which picks the row by it. A saved boss level
        // of 7 becomes 5 if only 5 bosses are counted.
        archivement.level = Math.Clamp(saved.level, 0, GetMaxLevel(archivement.GetArchivementID()));
        archivement.accumulateCount = saved.accumulateCount;
        archivement.UpdateInfo(skipTitleUpdate: false);
    }

    /// <summary>
    /// The highest possible level of an achievement. If it is about bosses, its level is the number of bosses whose reward was claimed. This can't be more than
    /// the player has defeated.
    /// </summary>
    static int GetMaxLevel(eArchivementID archivement) => archivement switch
    {
        eArchivementID.ClearBossStage => CountDefeatedBosses(eStageMode.Forest),
        eArchivementID.IceKingdomClearBossStage => CountDefeatedBosses(eStageMode.IceKingdom),
        eArchivementID.HellClearBossStage => CountDefeatedBosses(eStageMode.Hellfire),
        _ => int.MaxValue,
    };

    /// <summary>
    /// The cast to float prevents an integer division, so that the result is rounded up: one stage
    /// past a multiple of StagesPerBoss already gives the next number.
    /// </summary>
    static int CountDefeatedBosses(eStageMode mode) =>
        (int)MathF.Ceiling((float)DataManager.Instance.userData.GetHighestStageEver(mode) / UnitManager.StagesPerBoss);

    /// <summary>
    /// An id outside the list gives null, which the callers turn into no effect or 0.
    /// </summary>
    ArchivementInfo? Find(eArchivementID archivement) => normalArchivementList.ElementAtOrDefault((int)archivement);
}
