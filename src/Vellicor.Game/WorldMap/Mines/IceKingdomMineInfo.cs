using static Vellicor.Protocol.eItemID;
using static Vellicor.Protocol.eItemQuality;

namespace Vellicor.Game;

/// <summary>
/// A mine of the ice kingdom or hellfire, which have three mines each. The first mine of a region is always open. Each other mine opens when the one
/// before it has reached a certain level.
/// </summary>
public sealed partial class IceKingdomMineInfo : IceKingdomMineInfoClass
{
    internal const int MinesPerRegion = 3;

    /// <summary>The level that a mine needs before the next one opens.</summary>
    internal const int LevelToOpenNextMine = 5;

    /// <summary>What is found in mines with crystals. There is a row for the first, second and third mine of a region.</summary>
    static readonly Func<MiningItemInfo[]>[] crystalMines =
    [
        () => [new(IceCrystal, A, 30), new(MagicPowder, A, 70)],
        () => [new(IceCrystal, A, 30), new(MagicPowder, A, 40), new(MagicStone, A, 30)],
        () => [new(SmudgedCrystal, A, 30), new(IceCrystal, A, 30), new(MagicPowder, A, 20), new(MagicStone, A, 20)],
    ];

    /// <summary>What is found in mines with crafting materials. There is a row for the first, second and third mine of a region.</summary>
    static readonly Func<MiningItemInfo[]>[] materialMines =
    [
        () => [new(Fabric, S, 30), new(Essence, S, 70)],
        () => [new(Fabric, S, 30), new(Essence, S, 40), new(eItemID.Panel, S, 30)],
        () => [new(Fabric, S, 30), new(Powder, S, 30), new(eItemID.Panel, S, 20), new(Metal, S, 20)],
    ];

    /// <summary>The jewels that a mine's second miner costs, in the order of the mines. He costs as many honour points, too.</summary>
    static readonly int[] minerPrices = [500, 1000, 2000, 1000, 2000, 4000];

    /// <summary>The mine that must reach a certain level before this one opens, or null for the first mine of a region.</summary>
    readonly IceKingdomMineInfo? previousMine;

    /// <param name="mineNumber">The mine's number, from 1 to 6.</param>
    /// <param name="previousMine">The mine before it in the region, or null if this is the first one.</param>
    public IceKingdomMineInfo(int mineNumber, IceKingdomMineInfo? previousMine)
    {
        mineLevel = mineNumber;
        this.previousMine = previousMine;

        bool isInHellfire = mineNumber > MinesPerRegion;
        bool hasCrystals = isInHellfire || DataManager.IsFirstMainServer;    // on the first main server, the ice kingdom has crystals, too
        int indexInRegion = GetNumberInRegion() - 1;
        Func<MiningItemInfo[]> createItems = hasCrystals ? crystalMines[indexInRegion] : materialMines[indexInRegion];
        Items = createItems();
    }

    /// <summary>The items that the mine's workers can find.</summary>
    public MiningItemInfo[] Items { get; }

    /// <summary>Gets the mine's number in its region, from 1 to 3.</summary>
    internal int GetNumberInRegion() => (mineLevel - 1) % MinesPerRegion + 1;

    public string GetMineTitle() => CreateTitle(GetNumberInRegion());

    /// <summary>Creates a title such as "Mine 2".</summary>
    /// <param name="numberInRegion">The mine's number in its region, from 1 to 3.</param>
    public static string CreateTitle(int numberInRegion) => $"{Locale.Text("광산")} {numberInRegion}";

    public int GetMinerPriceInJewels() => minerPrices[mineLevel - 1];
    public int GetMinerPriceInHonor() => minerPrices[mineLevel - 1];

    public int GetLevel() => Util.GetIceKingdomMineLevel(exp, mineLevel);
    public int GetCurrentExp() => Util.GetIceKingdomMineCurrentExp(exp, mineLevel);
    public int GetExpForNextLevel() => Util.GetNeedExpNextIceKingdomMineLevel(exp, mineLevel);
    public float GetProgress() => Util.GetIceKingdomMineExpProgress(exp, mineLevel);
    public int GetProgressPercentage() => (int)(GetProgress() * 100f);
    public void SetExp(int exp) => this.exp = exp;
    public void AddExp(int exp) => this.exp = int.CreateSaturating((long)this.exp + exp);

    public bool IsOpenMine() => isOpen;
    public bool CanOpenMine() => previousMine is null || previousMine.GetLevel() >= LevelToOpenNextMine;

    public void OpenWithFirstMiner()
    {
        isOpen = true;
        allocatedMiner[0].allocated = true;
        lastGetDate = Util.Now();
    }

    public int GetAllocatedMinerCount() => allocatedMiner.Count(miner => miner.allocated);
    public bool CanAddMiner() => isOpen && GetAllocatedMinerCount() < allocatedMiner.Length;

    /// <summary>Lets the second miner start to work.</summary>
    public void AddMiner() => allocatedMiner[1].allocated = true;

    public void LoadSave(IceKingdomMineInfoClass saved)
    {
        exp = saved.exp;
        isOpen = saved.isOpen;
        lastGetDate = SavePart.GetValidTime(saved.lastGetDate);
        for (int i = 0; i < allocatedMiner.Length; i++)
            allocatedMiner[i].allocated = saved.allocatedMiner.ElementAtOrDefault(i)?.allocated ?? false;

        // In a damaged save, an open mine may lack its first miner, or the time when it was last emptied. It can't yield anything then, so it is opened anew.
        bool lacksDate = lastGetDate.Length == 0;
        bool lacksFirstMiner = !allocatedMiner[0].allocated;
        if (isOpen && (lacksDate || lacksFirstMiner))
            OpenWithFirstMiner();
    }
}
