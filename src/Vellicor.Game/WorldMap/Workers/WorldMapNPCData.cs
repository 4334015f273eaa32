using System.Numerics;
using Roveru77;

namespace Vellicor.Game;

/// <summary>The workers of the world map.</summary>
public sealed class WorldMapNPCData
{
    public List<WorldMapNPCInfo> npcList { get; } =
    [
        new(0, eNPCSpotID.WorkerBase,        eNPCID.Worker, looksLeft: true),
        new(1, eNPCSpotID.Garden,            eNPCID.Gardener),
        new(2, eNPCSpotID.Forest,            eNPCID.Logger, looksLeft: true),
        new(3, eNPCSpotID.AlchemistWorkshop, eNPCID.Alchemist),
        new(4, eNPCSpotID.Smithy,            eNPCID.Smith, looksLeft: true),
        new(5, eNPCSpotID.SpecialShop,       eNPCID.Merchant, looksLeft: true),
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
