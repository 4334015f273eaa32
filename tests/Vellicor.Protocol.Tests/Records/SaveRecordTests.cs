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
        const int slotOfRing = 2, emptySlot = 1, level = 2;    // Items are saved as an array of numbers, of which the third is the level.
        var ring = new ItemInfoClass();
        ring.i1.a[level] = 30;
        var hero = new UserCharacterInfoClass { unitID = eUnitID.Master };
        hero.characterItemList[slotOfRing] = ring;

        SaveDataClass save = WriteAndRead(new SaveDataClass { _userCharacterData = Json.Write(new[] { hero }) });

        UserCharacterInfoClass savedHero = save.userCharacterData![0];
        Assert.Equal(eUnitID.Master, savedHero.unitID);
        Assert.Equal(30, savedHero.characterItemList[slotOfRing]!.i1.a[level]);
        Assert.Null(savedHero.characterItemList[emptySlot]);
    }

    [Fact]
    public void Both_sets_of_runes_can_be_read_from_a_save()
    {
        string runeSet = Json.Write(new[] { new ItemInfoClass() });

        SaveDataClass save = WriteAndRead(new SaveDataClass { _userRuneInventoryData = $"{runeSet}_{runeSet}" });

        Assert.Equal(2, save.userRuneInventoryData!.Length);
    }

    /// <summary>Servers store a save part by part, and know these 21.</summary>
    [Fact]
    public void A_save_has_neither_more_nor_fewer_parts_than_servers_know() => Assert.Equal(21, GetMemberNames(new SaveDataClass().ToJson()).Length);

    static SaveDataClass WriteAndRead(SaveDataClass save)
    {
        var readSave = Json.Read<SaveDataClass>(save.ToJson());
        readSave.ReadParts();
        return readSave;
    }

    /// <summary>Servers know the first 74 members of the player's data in this order. New ones must come after them.</summary>
    [Fact]
    public void No_new_member_of_the_players_data_stands_before_an_old_one()
    {
        string[] members = GetMemberNames(new UserSaveDataClass().ToJson());

        Assert.Equal(["no", "dataVer", "userID", "nickName"], members[..4]);
        Assert.Equal("dailyJewelPackageFinishTime", members[23]);
        Assert.Equal("liteDailyJewelPackageFinishTime", members[24]);
        Assert.Equal("limitReinforceLevel", members[72]);
        Assert.Equal("myPvPInfo", members[73]);
    }

    [Fact]
    public void Values_that_an_old_save_lacks_get_their_defaults()
    {
        var player = new UserSaveDataClass();

        player.SetData(Json.Read<UserSaveDataOrgClass>("""{"nickName":"A","asset":[2,4]}"""));

        Assert.Equal([2, 4, 0, 0, 0, 0, 0, 0], player.asset);    // The later kinds of assets begin with 0.
        Assert.Equal(1, player.attendanceCount);                 // It is the player's first day,
        Assert.Equal(1, player.realMaxStageLevel);               // and he is on the first stage.
        Assert.Equal(2, player.maxPvPTicketCount);
        Assert.Equal(9, player.myPvPInfo.rating.Length);
    }

    static string[] GetMemberNames(string json)
    {
        using JsonDocument document = JsonDocument.Parse(json);
        return [.. document.RootElement.EnumerateObject().Select(member => member.Name)];
    }
}
