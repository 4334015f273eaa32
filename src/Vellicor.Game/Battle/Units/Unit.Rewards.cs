namespace Vellicor.Game;

/// <summary>What a monster of the ladder leaves behind.</summary>
public abstract partial class Unit
{
    /// <summary>With a full bag, finds come by mail until so many of theirs wait there. Then monsters leave nothing more.</summary>
    const int MostMails = 30;

    /// <summary>Gear that the automatic dismantling keeps for the heroes leaves free places in the bag to materials, or half of the mails.</summary>
    const int PlacesForMaterials = 7, MailsForGear = MostMails / 2;

    void DoReward()
    {
        if (IsHero() || game.GetCurrentGameType() != eGameType.Stage || GameManager.IsInPrologue())
            return;
        DoDropItem();
        DoRewardSilver();
    }

    void DoDropItem()
    {
        DataManager data = DataManager.Instance;
        if (data.userData.GetItemDropRate() < World.Chance.Value || ItemData.Instance.GetRandomItem() is not { } found)
            return;
        InventoryManager bag = InventoryManager.Instance;
        bool isSelling = BuffManager.Instance.GetBuffItem(eBuffMenuType.AutoExtract).IsEnable();
        int mails = data.userData.mailData.CountForBag();
        if (isSelling && bag.DismantleFind(found, mayStay: bag.GetEmptySlotCount() > PlacesForMaterials || mails < MailsForGear))
            return;
        if (!bag.IsFullInventory() || bag.GetStackAbleItem(found) is not null || mails < MostMails)
            bag.AddItem(found, 1);
    }

    void DoRewardSilver()
    {
        UserData player = DataManager.Instance.userData;
        float silver = MathF.Ceiling(2f * MathF.Log(game.GetCurrentStage(), 1.3f));
        silver = MathF.Ceiling(silver + silver * player.userArtifactData.GetAbilityValue(eArtifactAbilityType.SilverDropRateIncrease));
        long amount = Util.ToLong(MathF.Ceiling(silver + silver * player.userGuildData.guildInfo.GetStageSilverGain()));
        DataManager.Instance.UpdateAsset(eAssetType.Silver, amount);
        GettingAssetEffect.Show(curPos, eAssetType.Silver);
    }
}
