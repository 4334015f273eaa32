namespace Vellicor.Game;

/// <summary>Pays silver and items for a dead monster of the stage ladder.</summary>
public abstract partial class Unit
{
    /// <summary>
    /// With a full bag, found items are sent by mail until so many mails with such items wait. Beyond that, only items are sent that make a hero
    /// stronger.
    /// </summary>
    const int MaxMails = 30;

    void DoReward()
    {
        if (IsHero() || game.GetCurrentGameType() != eGameType.Stage || GameManager.IsInPrologue())
            return;
        DoDropItem();
        DoRewardSilver();
    }

    /// <summary>Gives the player an item, with a certain probability.</summary>
    void DoDropItem()
    {
        DataManager data = DataManager.Instance;
        if (data.userData.GetItemDropRate() < World.Random.Value)
            return;
        ItemInfo? item = ItemData.Instance.GetRandomItem();
        if (item is null)
            return;

        InventoryManager inventory = InventoryManager.Instance;
        bool dismantlesItems = BuffManager.Instance.GetBuffItem(eBuffMenuType.AutoExtract).IsEnable();
        if (dismantlesItems && inventory.DismantleFind(item))
            return;
        // An item for which the bag has no room is sent by mail.
        bool isAccepted = inventory.HasRoom(item, 1) || data.userData.mailData.CountForBag() < MaxMails || Advisor.Instance.WouldAnyoneWear(item);
        if (isAccepted)
            inventory.AddItem(item, 1);
    }

    /// <summary>Pays silver for the stage, with what artifacts and the guild add to it.</summary>
    void DoRewardSilver()
    {
        UserData player = DataManager.Instance.userData;
        float silver = MathF.Ceiling(2f * MathF.Log(game.GetCurrentStage(), 1.3f));
        silver = MathF.Ceiling(silver + silver * player.userArtifactData.GetAbilityValue(eArtifactAbilityType.SilverDropRateIncrease));
        silver = MathF.Ceiling(silver + silver * player.userGuildData.guildInfo.GetStageSilverGain());
        DataManager.Instance.UpdateAsset(eAssetType.Silver, Util.ToLong(silver));
        GettingAssetEffect.Show(curPos, eAssetType.Silver);
    }
}
