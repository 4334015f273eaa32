using System.Numerics;

namespace Vellicor.Game;

/// <summary>The people who work in the forest.</summary>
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

    /// <summary>Finds a person, or returns null. Called in each fixed step, so a loop is used: a lambda would allocate memory each time.</summary>
    public WorldMapNPCInfo? GetNPC(eNPCID npc)
    {
        foreach (WorldMapNPCInfo entry in npcList)
            if (entry.allocatedNPC == npc)
                return entry;
        return null;
    }

    public WorldMapNPCInfo? GetNPCAtSpot(int spotIndex) => npcList.Find(entry => entry.spotIndex == spotIndex);

    public void SetPos(int spotIndex, Vector3 pos) => GetNPCAtSpot(spotIndex)?.SetPos(pos);

    public string ToJson() => Json.Write(npcList);

    /// <summary>Restores the levels from a save.</summary>
    public void LoadSave(string? data)
    {
        foreach (var (npc, saved) in SavePart.PairWithSavedRecords<WorldMapNPCInfo, WorldMapNPCInfoClass>(data, npcList))
        {
            npc.spotIndex = saved.spotIndex;
            npc.level = Math.Clamp(saved.level, 1, WorldMapNPCInfo.MAX_LEVEL);
        }
    }
}
