namespace Vellicor.Game;

/// <summary>This part of the class gives the player silver and items for a dead monster of the stage ladder.</summary>
public abstract partial class Unit
{
    /// <summary>
    /// While the bag is full, found items are sent by mail. If this number of such mails is already waiting, only items that make a hero stronger are sent. All
    /// others are lost.
    /// </summary>
    const int MaxMailsForOrdinaryItems = 30;

    void RewardPlayer()
    {
        if (IsHero() || game.GetCurrentGameType() != eGameType.Stage || GameManager.IsInPrologue())
            return;
        DropItemByChance();
        PaySilver();
    }

    void DropItemByChance()
    {
        bool isLucky = DataManager.Instance.userData.GetItemDropRate() >= World.Random.Value;
        if (!isLucky)
            return;
        ItemInfo? item = ItemData.Instance.GetRandomItem();
        if (item is null)
            return;

        InventoryManager inventory = InventoryManager.Instance;
        bool dismantlesItems = BuffManager.Instance.GetBoosterIcon(eBuffMenuType.AutoExtract).IsEnabled();
        if (dismantlesItems && inventory.TryDismantleFoundItem(item))
            return;
        bool isLost = !inventory.HasRoom(item, 1) && !IsWorthMail(item);
        if (!isLost)
            AddToBagOrSendByMail(item);
    }

    static void AddToBagOrSendByMail(ItemInfo item) => InventoryManager.Instance.AddItem(item, 1);

    /// <summary>Whether an item for which the bag has no room is sent to the player by mail.</summary>
    static bool IsWorthMail(ItemInfo item)
    {
        bool hasFewMails = DataManager.Instance.userData.mailData.CountMailsForBag() < MaxMailsForOrdinaryItems;
        return hasFewMails || Advisor.Instance.WouldAnyoneWear(item);
    }

    /// <summary>Pays silver, which grows with the stage. Artifacts and the guild add to it.</summary>
    void PaySilver()
    {
        const float silverPerLogarithm = 2f;
        const float logarithmBase = 1.3f;

        UserData player = DataManager.Instance.userData;
        float silver = MathF.Ceiling(silverPerLogarithm * MathF.Log(game.GetCurrentStage(), logarithmBase));
        silver = MathF.Ceiling(silver + silver * player.userArtifactData.GetAbilityValue(eArtifactAbilityType.SilverDropRateIncrease));
        silver = MathF.Ceiling(silver + silver * player.userGuildData.guildInfo.GetStageSilverGain());
        DataManager.Instance.UpdateAsset(eAssetType.Silver, Util.ToLong(silver));
        GettingAssetEffect.Show(curPos, eAssetType.Silver);
    }
}
