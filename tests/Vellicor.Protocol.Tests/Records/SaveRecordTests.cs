using System.Text.Json;
using Roveru77;

namespace Vellicor.Protocol.Tests;

public class SaveRecordTests
{
    [Fact]
    public void The_players_data_can_be_read_from_a_save()
    {
        var player = new UserSaveDataClass { nickName = "길동" };
        player.asset[(int)eAssetType.Gold] = 300;

        SaveDataClass save = WriteAndRead(new SaveDataClass { _userSaveData = player.ToJson() });

        Assert.Equal("길동", save.userSaveData!.nickName);
        Assert.Equal(300, save.userSaveData.asset[(int)eAssetType.Gold]);
        Assert.Null(save.mailData);    // wasn't in the save
    }

    [Fact]
    public void Heroes_can_be_read_from_a_save_with_what_they_wear()
    {
        const int ring = 2, emptySlot = 1;
        var hero = new UserCharacterInfoClass { unitID = eUnitID.Master };
        hero.characterItemList[ring] = new ItemInfoClass();
        hero.characterItemList[ring]!.i1.a[2] = 30;

        SaveDataClass save = WriteAndRead(new SaveDataClass { _userCharacterData = Json.Write(new[] { hero }) });

        UserCharacterInfoClass savedHero = save.userCharacterData![0];
        Assert.Equal(eUnitID.Master, savedHero.unitID);
        Assert.Equal(30, savedHero.characterItemList[ring]!.i1.a[2]);
        Assert.Null(savedHero.characterItemList[emptySlot]);
    }

    [Fact]
    public void Both_sets_of_runes_can_be_read_from_a_save()
    {
        string runeSet = Json.Write(new[] { new ItemInfoClass() });

        SaveDataClass save = WriteAndRead(new SaveDataClass { _userRuneInventoryData = $"{runeSet}_{runeSet}" });

        Assert.Equal(2, save.userRuneInventoryData!.Length);
    }

    /// <summary>Servers store a save part by part.</summary>
    [Fact]
    public void A_save_has_21_parts() => Assert.Equal(21, GetMemberNames(new SaveDataClass().ToJson()).Length);

    static SaveDataClass WriteAndRead(SaveDataClass save)
    {
        var readSave = Json.Read<SaveDataClass>(save.ToJson());
        readSave.ReadParts();
        return readSave;
    }

    /// <summary>Servers know the first 74 members of the player's data in this order. New ones must come after them.</summary>
    [Fact]
    public void The_order_of_the_players_data_never_changes()
    {
        string[] members = GetMemberNames(new UserSaveDataClass().ToJson());
        Assert.Equal(["no", "dataVer", "userID", "nickName"], members[..4]);
        Assert.Equal(["dailyJewelPackageFinishTime", "liteDailyJewelPackageFinishTime"], members[23..25]);
        Assert.Equal(["limitReinforceLevel", "myPvPInfo"], members[72..74]);
    }

    [Fact]
    public void Values_that_an_old_save_lacks_get_their_defaults()
    {
        var player = new UserSaveDataClass();

        player.SetData(Json.Read<UserSaveDataOrgClass>("""{"nickName":"A","asset":[2,4]}"""));

        Assert.Equal([2, 4, 0, 0, 0, 0, 0, 0], player.asset);
        Assert.Equal(1, player.attendanceCount);
        Assert.Equal(1, player.realMaxStageLevel);
        Assert.Equal(2, player.maxPvPTicketCount);
        Assert.Equal(9, player.myPvPInfo.rating.Length);
    }

    static string[] GetMemberNames(string json)
    {
        using JsonDocument document = JsonDocument.Parse(json);
        return [.. document.RootElement.EnumerateObject().Select(member => member.Name)];
    }
}
