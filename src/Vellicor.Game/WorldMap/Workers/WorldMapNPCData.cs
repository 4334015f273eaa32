using System.Numerics;

namespace Vellicor.Game;

/// <summary>The workers of the world map.</summary>
public sealed class WorldMapNPCData
{
    public List<WorldMapNPCInfo> npcList { get; } =
    [
        new(0, eNPCSpotID.WorkerBase,        ePosDirection.Left,  eNPCID.Worker),
        new(1, eNPCSpotID.Garden,            ePosDirection.Right, eNPCID.Gardener),
        new(2, eNPCSpotID.Forest,            ePosDirection.Left,  eNPCID.Logger),
        new(3, eNPCSpotID.AlchemistWorkshop, ePosDirection.Right, eNPCID.Alchemist),
        new(4, eNPCSpotID.Smithy,            ePosDirection.Left,  eNPCID.Smith),
        new(5, eNPCSpotID.SpecialShop,       ePosDirection.Left,  eNPCID.Merchant),
    ];

    /// <summary>Asked in each step, so without a closure.</summary>
    public WorldMapNPCInfo? GetNPC(eNPCID npc)
    {
        foreach (WorldMapNPCInfo entry in npcList)
            if (entry.allocatedNPC == npc)
                return entry;
        return null;
    }

    public WorldMapNPCInfo? GetSpotLevelNPC(int spotIndex) => npcList.Find(entry => entry.spotIndex == spotIndex);

    public void SetPos(int spotIndex, Vector3 pos) => GetSpotLevelNPC(spotIndex)?.SetPos(pos);

    public string ToJson() => Json.Write(npcList);

    public void SetData(string? data)
    {
        foreach (var (npc, saved) in SavePart.Rows<WorldMapNPCInfo, WorldMapNPCInfoClass>(data, npcList))
            (npc.spotIndex, npc.level) = (saved.spotIndex, Math.Clamp(saved.level, 1, WorldMapNPCInfo.MAX_LEVEL));
    }
}
