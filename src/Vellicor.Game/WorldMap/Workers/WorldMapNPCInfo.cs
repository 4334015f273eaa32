using System.Numerics;

namespace Vellicor.Game;

/// <summary>A worker of the world map at its place. Only the gardener and the logger get better with their level.</summary>
public sealed class WorldMapNPCInfo : WorldMapNPCInfoClass
{
    public const int MAX_LEVEL = 5;

    /// <summary>Seconds for one product of those who make none.</summary>
    const long NoProduct = 999;

    public WorldMapNPCInfo(int spotIndex, eNPCSpotID spotID, ePosDirection direction, eNPCID allocatedNPC) =>
        (this.spotIndex, this.spotID, this.direction, this.allocatedNPC) = (spotIndex, spotID, direction, allocatedNPC);

    public eNPCSpotID spotID { get; }

    /// <summary>Where it looks.</summary>
    public ePosDirection direction { get; }

    public Vector3 pos { get; private set; }

    public void SetPos(Vector3 pos) => this.pos = pos;

    public int GetAmountHonorForLevelUp() => level switch
    {
        1 => 200,
        2 => 500,
        3 => 1000,
        _ => 2000,
    };

    /// <summary>Seconds for one product, at a level above the present one.</summary>
    public long GetProductSpeed(int increaseLevel) => allocatedNPC switch
    {
        eNPCID.Gardener => 92 - 2 * (level + increaseLevel),
        eNPCID.Logger => 112 - 2 * (level + increaseLevel),
        _ => NoProduct,
    };

    /// <summary>"1분 50초"</summary>
    public string GetProductTimeInfo(int increaseLevel)
    {
        RemainTimeInfo time = Util.GetRemainTimeMinInfo(GetProductSpeed(increaseLevel));
        string minutes = Locale.Text("{0}분", time.min);
        return time.sec == 0 ? minutes : $"{minutes} {Locale.Text("{0}초", time.sec)}";
    }

    public string GetNPCInfo() => Locale.Text(allocatedNPC switch
    {
        eNPCID.Gardener => "정원사는 화단에서 연금술등의 재료로 쓰이는 꽃, 약초등을 채집합니다.",
        eNPCID.Logger => "벌목꾼은 연금술, 건축등에 쓰이는 목재를 생산합니다.",
        _ => "",
    });

    public bool IsMaxLevel() => level >= MAX_LEVEL;
    public void DoLevelUp() => level = Math.Clamp(level + 1, 0, MAX_LEVEL);
    public float GetProgress(int increaseLevel) => Math.Clamp((float)(level + increaseLevel) / MAX_LEVEL, 0f, 1f);

    public string GetUnitAniName() => allocatedNPC.ToString();
    public string GetUnitSprite() => GetUnitAniName().ToLowerInvariant();

    /// <summary>Nobody works there.</summary>
    public bool IsEmpty() => spotID is eNPCSpotID.Garden or eNPCSpotID.Forest && allocatedNPC == eNPCID.None;
}
