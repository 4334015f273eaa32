using static Vellicor.Protocol.eItemID;
using static Vellicor.Protocol.eItemQuality;

namespace Vellicor.Game;

/// <summary>One of the six mines: three of the ice kingdom, then three of hellfire. Each but the first of a region waits for the one before it.</summary>
public sealed partial class IceKingdomMineInfo : IceKingdomMineInfoClass
{
    internal const int MinesPerRegion = 3;
    internal const int ParentLevelToOpen = 5;

    /// <summary>By place in the region. The first main server finds crystals in the ice kingdom too.</summary>
    static readonly Func<MiningItemInfo[]>[]
        crystals =
        [
            () => [new(IceCrystal, A, 30), new(MagicPowder, A, 70)],
            () => [new(IceCrystal, A, 30), new(MagicPowder, A, 40), new(MagicStone, A, 30)],
            () => [new(SmudgedCrystal, A, 30), new(IceCrystal, A, 30), new(MagicPowder, A, 20), new(MagicStone, A, 20)],
        ],
        materials =
        [
            () => [new(Fabric, S, 30), new(Essence, S, 70)],
            () => [new(Fabric, S, 30), new(Essence, S, 40), new(eItemID.Panel, S, 30)],
            () => [new(Fabric, S, 30), new(Powder, S, 30), new(eItemID.Panel, S, 20), new(Metal, S, 20)],
        ];

    /// <summary>Jewels, and as many honour points, for the second miner.</summary>
    static readonly int[] minerPrices = [500, 1000, 2000, 1000, 2000, 4000];

    readonly IceKingdomMineInfo? parentMine;
    readonly MiningItemInfo[] itemList;

    /// <param name="mineLevel">The mine's number, from 1 to 6.</param>
    /// <param name="parentMine">The one before it, if the region has one.</param>
    public IceKingdomMineInfo(int mineLevel, IceKingdomMineInfo? parentMine)
    {
        (this.mineLevel, this.parentMine) = (mineLevel, parentMine);
        bool hasCrystals = mineLevel > MinesPerRegion || DataManager.GetMainServer() == 1;
        itemList = (hasCrystals ? crystals : materials)[GetCurrentMineLevel() - 1]();
    }

    public MiningItemInfo[] GetItemList() => itemList;

    /// <summary>Its place in the region, from 1 to 3.</summary>
    public int GetCurrentMineLevel() => (mineLevel - 1) % MinesPerRegion + 1;

    public string GetMineTitle() => CreateTitle(GetCurrentMineLevel());

    /// <param name="number">In its region.</param>
    public static string CreateTitle(int number) => $"{Locale.Text("광산")} {number}";

    public int GetNeedForJewelAmountForAddMiner() => minerPrices[mineLevel - 1];
    public int GetNeedForHonorAmountForAddMiner() => minerPrices[mineLevel - 1];

    public int GetLevel() => Util.GetIceKingdomMineLevel(exp, mineLevel);
    public int GetCurrentExp() => Util.GetIceKingdomMineCurrentExp(exp, mineLevel);
    public int GetNextLevelUpExp() => Util.GetNeedExpNextIceKingdomMineLevel(exp, mineLevel);
    public float GetProgress() => Util.GetIceKingdomMineExpProgress(exp, mineLevel);
    public int GetProgressPercentage() => (int)(GetProgress() * 100f);
    public void SetExp(int exp) => this.exp = exp;
    public void DoIncreaseExp(int exp) => this.exp = int.CreateSaturating((long)this.exp + exp);

    public bool IsOpenMine() => isOpen;
    public bool CanOpenMine() => parentMine is null || parentMine.GetLevel() >= ParentLevelToOpen;

    /// <summary>The first miner starts to work.</summary>
    public void SetOpenMine()
    {
        isOpen = true;
        allocatedMiner[0].allocated = true;
        lastGetDate = Util.Now();
    }

    public int GetAllocatedMinerCount() => allocatedMiner.Count(miner => miner.allocated);
    public bool CanAddMiner() => isOpen && GetAllocatedMinerCount() < allocatedMiner.Length;
    public void AddMiner() => allocatedMiner[1].allocated = true;

    /// <summary>Takes over how far the player has come.</summary>
    public void SetData(IceKingdomMineInfoClass saved)
    {
        (exp, isOpen, lastGetDate) = (saved.exp, saved.isOpen, SavePart.Time(saved.lastGetDate));
        for (int i = 0; i < allocatedMiner.Length; i++)
            allocatedMiner[i].allocated = saved.allocatedMiner.ElementAtOrDefault(i)?.allocated ?? false;
        // An open mine whose miner or time got lost would never find anything again.
        if (isOpen && (lastGetDate.Length == 0 || !allocatedMiner[0].allocated))
            SetOpenMine();
    }
}
