using System.Text.Json;
using Roveru77;

namespace Vellicor.Protocol.Tests;

public class SaveRecordTests
{
    [Fact]
    public void A_save_has_21_parts_that_can_be_read_again()
    {
        var player = new UserSaveDataClass { nickName = "길동", maxStageLevel = 120 };
        player.asset[(int)eAssetType.Gold] = 300;
        var hero = new UserCharacterInfoClass { unitID = eUnitID.Master, level = 7 };
        var item = new ItemInfoClass();
        item.i1.a[2] = 30;
        hero.characterItemList[2] = item;
        string runeSet = Json.Write(new[] { new ItemInfoClass() });
        string saveText = new SaveDataClass
        {
            _userSaveData = player.ToJson(),
            _userCharacterData = Json.Write(new[] { hero }),
            _userRuneInventoryData = $"{runeSet}_{runeSet}",
        }.ToJson();
        Assert.Equal(21, GetMemberNames(saveText).Length);

        var save = Json.Read<SaveDataClass>(saveText);
        save.ReadParts();
        Assert.Equal("길동", save.userSaveData!.nickName);
        Assert.Equal(300, save.userSaveData.asset[(int)eAssetType.Gold]);
        UserCharacterInfoClass savedHero = save.userCharacterData![0];
        Assert.Equal(eUnitID.Master, savedHero.unitID);
        Assert.Null(savedHero.characterItemList[1]);
        Assert.Equal(30, savedHero.characterItemList[2]!.i1.a[2]);
        Assert.Equal(2, save.userRuneInventoryData!.Length);
        Assert.Null(save.mailData);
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
        Assert.Equal((1, 1, 2), (player.attendanceCount, player.realMaxStageLevel, player.maxPvPTicketCount));
        Assert.Equal(9, player.myPvPInfo.rating.Length);
    }

    static string[] GetMemberNames(string json)
    {
        using JsonDocument document = JsonDocument.Parse(json);
        return [.. document.RootElement.EnumerateObject().Select(member => member.Name)];
    }
}
