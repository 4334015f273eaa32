using System.Numerics;

namespace Vellicor.Game;

/// <summary>A person who works in the forest. Only the gardener and the logger have levels, with which they work faster.</summary>
public sealed class WorldMapNPCInfo : WorldMapNPCInfoClass
{
    public const int MAX_LEVEL = 5;

    /// <summary>Takes the place of a production time, in seconds, for people who produce nothing.</summary>
    const long NoProductTime = 999;

    /// <param name="spotIndex">The index of the workplace, counted from the foot of the forest.</param>
    public WorldMapNPCInfo(int spotIndex, eNPCSpotID spotID, ePosDirection direction, eNPCID allocatedNPC)
    {
        this.spotIndex = spotIndex;
        this.spotID = spotID;
        this.direction = direction;
        this.allocatedNPC = allocatedNPC;
    }

    public eNPCSpotID spotID { get; }

    /// <summary>The side to which the person looks.</summary>
    public ePosDirection direction { get; }

    /// <summary>The position on the forest's land.</summary>
    public Vector3 pos { get; private set; }

    public void SetPos(Vector3 pos) => this.pos = pos;

    /// <summary>Gets the honour points that the next level costs.</summary>
    public int GetLevelUpPrice() => level switch
    {
        1 => 200,
        2 => 500,
        3 => 1000,
        _ => 2000,
    };

    /// <summary>Gets the seconds in which the gardener fills a quarter of the flower box, or the logger a quarter of the lumber box.</summary>
    /// <param name="addedLevels">How many levels above the present one the person would have.</param>
    internal long GetProductionSeconds(int addedLevels)
    {
        const int gardenerSeconds = 92, loggerSeconds = 112, secondsSavedPerLevel = 2;
        int savedSeconds = secondsSavedPerLevel * (level + addedLevels);
        return allocatedNPC switch
        {
            eNPCID.Gardener => gardenerSeconds - savedSeconds,
            eNPCID.Logger => loggerSeconds - savedSeconds,
            _ => NoProductTime,
        };
    }

    /// <summary>Gets the production time as the player reads it, such as "1 minute 50 seconds".</summary>
    /// <param name="addedLevels">How many levels above the present one the person would have.</param>
    public string GetProductionTimeText(int addedLevels)
    {
        long productionSeconds = GetProductionSeconds(addedLevels);
        DurationParts time = Util.SplitIntoMinutesAndSeconds(productionSeconds);
        string minutes = Locale.Text("{0}분", time.Minutes);
        return time.Seconds == 0 ? minutes : $"{minutes} {Locale.Text("{0}초", time.Seconds)}";
    }

    /// <summary>Gets a text that says what the gardener or the logger does.</summary>
    public string GetDescription() => Locale.Text(allocatedNPC switch
    {
        eNPCID.Gardener => "정원사는 화단에서 연금술 등의 재료로 쓰이는 꽃, 약초 등을 채집합니다.",
        eNPCID.Logger => "벌목꾼은 연금술, 건축 등에 쓰이는 목재를 생산합니다.",
        _ => "",
    });

    public bool IsMaxLevel() => level >= MAX_LEVEL;
    public void DoLevelUp() => level = Math.Clamp(level + 1, 0, MAX_LEVEL);

    /// <summary>Gets the ratio between the level and the highest one, from 0 to 1.</summary>
    /// <param name="addedLevels">How many levels above the present one the person would have.</param>
    public float GetProgress(int addedLevels) => Math.Clamp((float)(level + addedLevels) / MAX_LEVEL, 0f, 1f);

    public string GetAnimationName() => allocatedNPC.ToString();
    public string GetPictureName() => GetAnimationName().ToLowerInvariant();

    /// <summary>Whether this is the gardener's or the logger's workplace, and nobody works there.</summary>
    public bool IsEmpty() => spotID is (eNPCSpotID.Garden or eNPCSpotID.Forest) && allocatedNPC == eNPCID.None;
}
